// The states of one piece, in the order in which they were added.
#pragma once
#include "board/definitions/RuntimeState.h"

class PieceStateCollection {
public:
    explicit PieceStateCollection(Piece& owner) : owner_(owner) {}
    PieceStateCollection(const PieceStateCollection&) = delete;

    // Returns the state of exactly this class. Adds it first if there is none.
    RuntimeState& AddState(const StateClass& wanted);
    template <class T> T& AddState() { return static_cast<T&>(AddState(T::StaticClass())); }

    // Adds the state even if there is already one of its class.
    template <class T> T& AddState(std::unique_ptr<T> state) {
        T& added = *state;
        Append(std::move(state));
        return added;
    }

    // Replaces the state of the same class, or adds it. Pointers to the old state become invalid,
    // so look states up whenever you need them.
    void OverwriteState(std::unique_ptr<RuntimeState> state);

    bool HasState(const StateClass& wanted) const { return present_[wanted.number]; }
    template <class T> bool HasState() const { return HasState(T::StaticClass()); }

    RuntimeState* GetState(const StateClass& wanted) const {
        return HasState(wanted) ? Find(wanted) : nullptr;
    }

    template <class T> T* GetState() const { return static_cast<T*>(GetState(T::StaticClass())); }

    void RemoveState(const StateClass& unwanted);
    template <class T> void RemoveState() { RemoveState(T::StaticClass()); }

    // The first state that is a T, which can also be an interface.
    template <class T> T* GetStateImplementing() const {
        for (const auto& state : states_)
            if (auto* found = dynamic_cast<T*>(state.get())) return found;
        return nullptr;
    }

    const RecycledList<std::unique_ptr<RuntimeState>>& IterateStates() const { return states_; }

private:
    void Append(std::unique_ptr<RuntimeState> state);
    void Bind(RuntimeState& state);
    RuntimeState* Find(const StateClass& wanted) const;

    Piece& owner_;
    RecycledList<std::unique_ptr<RuntimeState>> states_;
    ClassBits present_;
};
