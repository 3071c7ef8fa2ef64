#!/bin/sh
# Serves the platform from this Debian machine at https://NAME, with a relay, a service and a copy every night:
#   sudo tools/hosting/install.sh NAME
# Running it again brings services and proxy up to date and leaves data and settings as they are, but for the name.
set -eu

name=${1:?Say by which name people come: sudo tools/hosting/install.sh world.example.org}
case $name in *[!A-Za-z0-9.-]*) echo "Say the name alone, such as world.example.org, not $name" >&2; exit 1 ;; esac
[ "$(id -u)" = 0 ] || { echo 'This installs packages and services: run it with sudo.' >&2; exit 1; }
here=$(cd "$(dirname "$0")" && pwd)
home=$(cd "$here/../.." && pwd)
data=/var/lib/mundareu
copies=/var/backups/mundareu

export DEBIAN_FRONTEND=noninteractive
apt-get update
# Who has a Node.js already keeps it: that of Debian 12 is too old.
command -v npm >/dev/null || apt-get install -y --no-install-recommends nodejs npm
apt-get install -y --no-install-recommends caddy coturn sudo

id mundareu >/dev/null 2>&1 || useradd --system --home-dir "$data" --shell /usr/sbin/nologin mundareu
install -d -o mundareu -g mundareu -m 700 "$data" "$copies"
chown -R mundareu: "$home"

# What the settings say already stays.
[ -e "$home/.env" ] || : >"$home/.env"
chown mundareu: "$home/.env"
chmod 600 "$home/.env"
[ -z "$(tail -c 1 "$home/.env")" ] || echo >>"$home/.env"
setting() { sed -n "s/^$1=[\"']\{0,1\}\([^\"']*\).*/\1/p" "$home/.env" | tail -n 1; }
usual() { [ -n "$(setting "$1")" ] || echo "$1=$2" >>"$home/.env"; }
# Who was given another name before goes by this one from now on: it may have been mistyped.
before=$(setting ADDRESS | sed 's|^[a-z]*://||; s|[:/].*||')
if [ -n "$before" ] && [ "$before" != "$name" ]; then
	sed -i "/^ADDRESS=/s|//$before|//$name|; /^RELAY=/s|$before|$name|" "$home/.env"
	echo "  People come by $name from now on, no longer by $before."
fi
usual ADDRESS "https://$name"
usual DATA_DIR "$data/data"
usual DEMO_PEOPLE no
usual RELAY "$name"
usual RELAY_SECRET "$(od -An -N24 -tx1 /dev/urandom | tr -d ' \n')"

sed "s|{\$ADDRESS}|$(setting ADDRESS)|; s|{\$PORT:8000}|$(setting PORT | grep . || echo 8000)|" \
	"$here/Caddyfile" >/etc/caddy/Caddyfile
sed "s|SECRET|$(setting RELAY_SECRET)|; s|NAME|$name|" "$here/turnserver.conf" >/etc/turnserver.conf
# Rented machines often know only a private address, behind the one that their name leads to. The machine's own list of
# names may lead to itself.
public=$({ getent -s hosts:dns ahostsv4 "$name" || getent ahostsv4 "$name"; } | awk '!/^127\./ { print $1; exit }')
if [ -n "$public" ] && ! hostname -I | grep -qwF "$public"; then
	private=$(ip -4 route get "$public" | sed -n 's/.* src \([0-9.]*\).*/\1/p')
	cat >>/etc/turnserver.conf <<-BEHIND
		# The machine itself knows only the second of these. People who both use the relay meet there.
		external-ip=$public/$private
		allowed-peer-ip=$private
	BEHIND
fi
for unit in mundareu.service mundareu-copy.service mundareu-copy.timer; do
	sed "s|HOME|$home|; s|COPIES|$copies|" "$here/$unit" >"/etc/systemd/system/$unit"
done

runuser -u mundareu -- env HOME="$data" npm --prefix "$home" run build -- --changed
systemctl daemon-reload
systemctl enable mundareu mundareu-copy.timer caddy coturn
systemctl restart mundareu mundareu-copy.timer caddy coturn

[ -n "$public" ] || echo "
  $name leads nowhere yet. When it does, run this command again: the relay has to know the address."
cat <<DONE

  https://$name opens in a moment. Sign up there, then make yourself its administrator:

    cd $home && sudo -u mundareu npm run administrator -- YOUR@MAIL

  Settings are in $home/.env, copies in $copies.
  What the platform says: journalctl -u mundareu
DONE
