#pragma once
// A reference to an object that somebody else owns. It becomes nothing when the object says that it has ended,
// which may be long before its memory is freed.
//
//   class Tree : public Referable { void remove() { end_refs(); ... } };
//   Ref<Tree> target = tree;
//   if (target) target->shake();                 // ask again after every co_await and every emitted signal
#include <cassert>
#include <memory>
#include <type_traits>

class Referable {
public:
	Referable() = default;
	Referable(const Referable&) {}  // a copy is another object: nobody refers to it yet
	Referable& operator=(const Referable&) { return *this; }
	bool ended() const { return over; }

protected:
	~Referable() = default;
	void end_refs() {  // for good; the end of the object's life does the same
		over = true;
		life.reset();
	}

private:
	template <class T> friend class Ref;
	mutable std::shared_ptr<char> life;  // made for the first reference
	bool over = false;
};

template <class T> class Ref {
public:
	Ref() = default;
	Ref(std::nullptr_t) {}
	Ref(T* to) : object(to) {
		if (!to || to->ended()) return;
		const Referable& target = *to;
		if (!target.life) target.life = std::make_shared<char>();
		life = target.life;
	}
	Ref(T& to) : Ref(&to) {}
	template <class Derived>
	requires std::is_convertible_v<Derived*, T*> Ref(const Ref<Derived>& other)
		: object(other.object),
		  life(other.life) {}

	T* get() const { return life.expired() ? nullptr : object; }
	T* operator->() const {
		assert(get());
		return object;
	}
	T& operator*() const { return *operator->(); }
	explicit operator bool() const { return get(); }
	friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }

private:
	template <class> friend class Ref;
	T* object = nullptr;
	std::weak_ptr<char> life;
};
