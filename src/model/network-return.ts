/** The network is back: workers don't notice by themselves. */
export interface NetworkReturn {
  type: 'online';
}
