// What a piece remembers of its own: hit points, a colour, the mark of a swap.
#pragma once
#include "ClassNumber.h"
#include "foundation/memory/recycled.h"
#include "foundation/records/members.h"

#include <memory>

class Piece;
class RuntimeState;

// One constant for each class of states.
struct StateClass {
    int number;
    std::unique_ptr<RuntimeState> (*make)();
};

// A state names what it holds in Members: copying, comparing, level documents and the board's hash
// go by that. The last two leave out classes that Kinds<RuntimeState> doesn't know.
class RuntimeState : public Recycled {
public:
    RuntimeState() = default;
    RuntimeState(const RuntimeState&) = delete;
    virtual ~RuntimeState() = default;

    virtual const StateClass& Class() const = 0;
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}

    // What else the game hangs on, although no document keeps it: part of copies and of the hash.
    virtual void UnstoredMembers(MemberList&) {}

    Piece* Owner() const { return piece_; }  // none until a piece has taken it
    std::string_view StoredId() const;       // by which documents know its class, if they do
    std::string UnstoredText() const;        // empty when there is nothing of the kind
    std::unique_ptr<RuntimeState> CreateCopy() const;
    bool CompareValues(const RuntimeState& other) const;  // of the same class, or it fails

protected:
    virtual void Initialized() {}  // each time a piece takes it

private:
    friend class PieceStateCollection;
    Piece* piece_ = nullptr;
    const StateClass* class_ = nullptr;  // what Class() says, for a piece that looks for it
};

// struct TopSpawnState : StateOf<TopSpawnState> {};
template <class State, class Base = RuntimeState> class StateOf : public Base {
public:
    static const StateClass& ItsClass() {
        static const StateClass it{ClassNumber<State>(), []() -> std::unique_ptr<RuntimeState> {
                                       return std::make_unique<State>();
                                   }};
        return it;
    }

    const StateClass& Class() const override { return ItsClass(); }
};

// A mark that no document keeps, while the hash does: struct GravityBlockState final :
// UnstoredMark<GravityBlockState> {}.
template <class State> class UnstoredMark : public StateOf<State> {
    void UnstoredMembers(MemberList& m) override { m("is", is_); }
    bool is_ = true;
};
