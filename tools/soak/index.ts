/** `npm run soak` lets a crowd come and go for a long day, `npm run soak -- laws` strangers do whatever they can think of. */
await import(process.argv[2] === 'laws' ? './laws' : './crowd');

export {};
