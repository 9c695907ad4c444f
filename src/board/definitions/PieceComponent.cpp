#include "PieceComponent.h"

#include <vector>

namespace {
struct ComponentOfState {
    const StateClass* state;
    int component;
};

std::vector<ComponentOfState>& ComponentsOfStates() {
    static std::vector<ComponentOfState> all;
    return all;
}
}  // namespace

void PieceComponentRegistry::Add(int component, const StateClass* state) {
    if (state) ComponentsOfStates().push_back({state, component});
}

int PieceComponentRegistry::TryGetComponent(const RuntimeState& state) {
    int found = -1;
    for (const auto& [known, component] : ComponentsOfStates())
        if (known == &state.Class()) found = component;
    return found;
}
