-- Shows that the client is waiting for a response. Its template does it all.

Waiting = {}
