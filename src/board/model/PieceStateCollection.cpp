#include "PieceStateCollection.h"

#include <algorithm>

namespace {
auto IsA(const StateClass& wanted) {
    return [&wanted](const auto& state) { return &state->Class() == &wanted; };
}
}  // namespace

RuntimeState& PieceStateCollection::AddState(const StateClass& wanted) {
    if (!HasState(wanted)) Append(wanted.make());
    return *Find(wanted);
}

void PieceStateCollection::Append(std::unique_ptr<RuntimeState> state) {
    Bind(*state);
    present_.Set(state->Class().number);
    states_.push_back(std::move(state));
}

void PieceStateCollection::OverwriteState(std::unique_ptr<RuntimeState> state) {
    const auto old = std::ranges::find_if(states_, IsA(state->Class()));
    if (old == states_.end()) return Append(std::move(state));
    old->swap(state);
    Bind(**old);
}

void PieceStateCollection::RemoveState(const StateClass& unwanted) {
    const auto found = std::ranges::find_if(states_, IsA(unwanted));
    if (found == states_.end()) return;
    const auto gone = std::move(*found);
    states_.erase(found);
    present_.Set(unwanted.number, std::ranges::any_of(states_, IsA(unwanted)));
}

void PieceStateCollection::Bind(RuntimeState& state) {
    state.piece_ = &owner_;
    state.class_ = &state.Class();
    state.Initialized();
}

RuntimeState* PieceStateCollection::Find(const StateClass& wanted) const {
    auto state = states_.begin();
    while ((*state)->class_ != &wanted) ++state;
    return state->get();
}
