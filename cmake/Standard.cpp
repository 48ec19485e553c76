// Nothing: it only carries the headers that all others share.
