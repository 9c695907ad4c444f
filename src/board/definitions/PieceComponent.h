// A property or behaviour that all pieces of one definition share. They also share the component
// object, so whatever a single piece has to remember belongs in a state.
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

    virtual void Members(MemberList&) {}  // what definitions can set
    virtual void OnMembersRead() {}

    // What the component needs but can't find in its piece's definition or in the others, such as
    // "a size". Empty if nothing is missing.
    virtual std::string FindMissingRequirement(const PieceDefinition&,
                                               const PieceDefinitions&) const {
        return {};
    }

    // The class of the state that each piece gets for this component, or null.
    virtual const StateClass* RuntimeDataType() const { return nullptr; }
    virtual void InitializeState(RuntimeState&) const {}

    // Called for each new piece. Connect to its events here, pass the connections to
    // piece.KeepConnection, and install its death sequence. States from the level file replace the
    // initial ones later.
    virtual void PieceInitialized(Piece&) const {}
};

// struct Health : ComponentWithState<HealthState> { … };
template <class State> class ComponentWithState : public PieceComponent {
public:
    const StateClass* RuntimeDataType() const override { return &State::StaticClass(); }

    void InitializeState(RuntimeState& state) const final {
        SetInitialState(static_cast<State&>(state));
    }

protected:
    virtual void SetInitialState(State&) const {}
};

// All component classes. Each room registers its own in its Register…() function, under the names
// that definitions use: PieceComponentRegistry::Add<Health>("Health").
class PieceComponentRegistry {
public:
    template <class T> static void Add(std::string_view name, const char* file = __builtin_FILE()) {
        Kinds<PieceComponent>::Add<T>(name, {}, file);
        Add(ClassNumber<T>(), T().RuntimeDataType());
    }

    // The ClassNumber of the component that gives pieces this state, or -1. If there are several,
    // the last one registered wins.
    static int TryGetComponent(const RuntimeState& state);

private:
    static void Add(int component, const StateClass* state);
};
