#pragma once
// A place in a ring. One Link is the list, the others are its members, and each takes itself out when it is destroyed:
// so nothing keeps a pointer to a member that is gone.
struct Link {
	Link() = default;
	Link(const Link&) = delete;
	Link& operator=(const Link&) = delete;
	~Link() { leave(); }

	void join(Link& list);      // at its end, after leaving the list it was in
	void leave();               // alone again; harmless when it was
	void take_all(Link& from);  // moves the members of another list to the end of this one
	bool alone() const { return next == this; }

	Link *prev = this, *next = this;
};
