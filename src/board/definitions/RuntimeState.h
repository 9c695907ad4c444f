// What a single piece remembers, such as its hit points, its colour or that it was swapped.
#pragma once
#include "ClassNumber.h"
#include "foundation/memory/recycled.h"
#include "foundation/records/members.h"

#include <memory>

class Piece;
class RuntimeState;

// One constant per class of state.
struct StateClass {
    int number;
    std::unique_ptr<RuntimeState> (*make)();
};

// A state lists its contents in Members. Copies, comparisons, level files and the board's hash rely
// on that. Level files and the hash ignore the Members of classes that aren't registered in
// Kinds<RuntimeState>.
class RuntimeState : public Recycled {
public:
    RuntimeState() = default;
    RuntimeState(const RuntimeState&) = delete;
    virtual ~RuntimeState() = default;

    virtual const StateClass& Class() const = 0;
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}

    // Other members that the game depends on, though level files don't store them. Copies and the
    // hash include them.
    virtual void TransientMembers(MemberList&) {}

    Piece* Owner() const { return piece_; }      // null until a piece has taken it
    std::string_view StoredId() const;           // the name of its class in level files, or empty
    std::string TransientMembersAsJson() const;  // the unstored members as JSON, or empty
    std::unique_ptr<RuntimeState> CreateCopy() const;
    bool CompareValues(const RuntimeState& other) const;  // throws if the classes differ

protected:
    virtual void Initialized() {}  // called each time a piece takes it

private:
    friend class PieceStateCollection;
    Piece* piece_ = nullptr;
    const StateClass* class_ = nullptr;  // the same as Class(), for quick searches
};

// struct TopSpawnState : StateBase<TopSpawnState> {};
template <class State, class Base = RuntimeState> class StateBase : public Base {
public:
    static const StateClass& StaticClass() {
        static const StateClass it{ClassNumber<State>(), []() -> std::unique_ptr<RuntimeState> {
                                       return std::make_unique<State>();
                                   }};
        return it;
    }

    const StateClass& Class() const override { return StaticClass(); }
};

// A mark that level files don't store but the hash includes: struct GravityBlockState final :
// TransientFlag<GravityBlockState> {}.
template <class State> class TransientFlag : public StateBase<State> {
    void TransientMembers(MemberList& m) override { m("is", is_); }
    bool is_ = true;
};
