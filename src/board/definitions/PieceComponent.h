// What all pieces of a definition are and do. One object serves them all: what a piece remembers of
// its own is in a state.
#pragma once
#include "RuntimeState.h"
#include "foundation/records/kinds.h"

class Piece;
class PieceDefinition;
class PieceDefinitions;

class PieceComponent {
public:
    PieceComponent() = default;
    PieceComponent(const PieceComponent&) = delete;
    virtual ~PieceComponent() = default;

    virtual void Members(MemberList&) {}  // what a definition may set
    virtual void OnMembersRead() {}

    // What its own definition or the others lack for it, such as "a size"; empty when all is there.
    virtual std::string FindMissing(const PieceDefinition&, const PieceDefinitions&) const {
        return {};
    }

    // The state that each piece gets for it, if any.
    virtual const StateClass* RuntimeDataType() const { return nullptr; }
    virtual void InitializeState(RuntimeState&) const {}

    // Here components listen to the new piece, Keep their connections in it, and install its death
    // sequence. Stored states replace the first ones later.
    virtual void PieceInitialized(Piece&) const {}
};

// struct Health : ComponentWith<HealthState> { … };
template <class State> class ComponentWith : public PieceComponent {
public:
    const StateClass* RuntimeDataType() const override { return &State::ItsClass(); }

    void InitializeState(RuntimeState& state) const final {
        SetInitialState(static_cast<State&>(state));
    }

protected:
    virtual void SetInitialState(State&) const {}
};

// Which components there are. Each room names its own in its Register…() function, under the names
// by which definitions list them: PieceComponentRegistry::Add<Health>("Health").
class PieceComponentRegistry {
public:
    template <class T> static void Add(std::string_view name, const char* file = __builtin_FILE()) {
        Kinds<PieceComponent>::Add<T>(name, {}, file);
        Add(ClassNumber<T>(), T().RuntimeDataType());
    }

    // The number of the class that gives pieces this state, or -1. Of two the later one counts.
    static int TryGetComponent(const RuntimeState& state);

private:
    static void Add(int component, const StateClass* state);
};
