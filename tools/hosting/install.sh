#!/bin/sh
# Serves the platform from this Debian machine at https://NAME, with a relay, a service and a copy every night:
#   sudo tools/hosting/install.sh NAME
# Running it again brings services and proxy up to date and leaves settings and data as they are.
set -eu

name=${1:?Say by which name people come: sudo tools/hosting/install.sh world.example.org}
[ "$(id -u)" = 0 ] || { echo 'This installs packages and services: run it with sudo.' >&2; exit 1; }
here=$(cd "$(dirname "$0")" && pwd)
home=$(cd "$here/../.." && pwd)
data=/var/lib/mundareu
copies=/var/backups/mundareu

export DEBIAN_FRONTEND=noninteractive
apt-get update
# Who has a Node.js already keeps it: that of Debian 12 is too old.
command -v npm >/dev/null || apt-get install -y --no-install-recommends nodejs npm
apt-get install -y --no-install-recommends caddy coturn

id mundareu >/dev/null 2>&1 || useradd --system --home-dir "$data" --shell /usr/sbin/nologin mundareu
install -d -o mundareu -g mundareu -m 700 "$data" "$copies"
chown -R mundareu: "$home"

if [ ! -e "$home/.env" ]; then
	secret=$(od -An -N24 -tx1 /dev/urandom | tr -d ' \n')
	install -o mundareu -m 600 /dev/null "$home/.env"
	cat >"$home/.env" <<-SETTINGS
		ADDRESS=https://$name
		DATA_DIR=$data/data
		DEMO_PEOPLE=no
		RELAY=$name
		RELAY_SECRET=$secret
	SETTINGS
fi
setting() { sed -n "s/^$1=//p" "$home/.env"; }

sed "s|{\$ADDRESS}|$(setting ADDRESS)|; s|{\$PORT:8000}|$(setting PORT | grep . || echo 8000)|" \
	"$here/Caddyfile" >/etc/caddy/Caddyfile
sed "s|SECRET|$(setting RELAY_SECRET)|; s|NAME|$name|" "$here/turnserver.conf" >/etc/turnserver.conf
for unit in mundareu.service mundareu-copy.service mundareu-copy.timer; do
	sed "s|HOME|$home|; s|COPIES|$copies|" "$here/$unit" >"/etc/systemd/system/$unit"
done

runuser -u mundareu -- env HOME="$data" npm --prefix "$home" run build -- --changed
systemctl daemon-reload
systemctl enable mundareu mundareu-copy.timer caddy coturn
systemctl restart mundareu mundareu-copy.timer caddy coturn

cat <<DONE

  https://$name opens in a moment. Sign up there, then make yourself its administrator:

    cd $home && sudo -u mundareu npm run administrator -- YOUR@MAIL

  Settings are in $home/.env, copies in $copies.
  What the platform says: journalctl -u mundareu
DONE
