/*
 * Splices members into and out of a ring whose list link is both its start and its end, so no step
 * meets a null.
 */
#include "base/link.h"

void Link::join(Link& list) {
	leave();
	prev = list.prev;
	next = &list;
	prev->next = next->prev = this;
}

void Link::leave() {
	prev->next = next;
	next->prev = prev;
	prev = next = this;
}

void Link::take_all(Link& from) {
	if (from.alone()) return;
	from.next->prev = prev;
	from.prev->next = this;
	prev->next = from.next;
	prev = from.prev;
	from.prev = from.next = &from;
}
