-- Says that the client waits for an answer. Its template does it all.

Waiting = {}
