#include "MatchColors.h"

#include "ColorableState.h"
#include "Piece.h"
#include "foundation/random/random.h"

// The order differs from that of AllColors. Keep it, or recorded games play differently.
MatchColors MatchColorsUtility::RandomColor(IRandom& random) {
    switch (random.Range(1, 6)) {
        case 1: return MatchColors::Green;
        case 2: return MatchColors::Blue;
        case 3: return MatchColors::Yellow;
        case 4: return MatchColors::Pink;
        default: return MatchColors::Red;
    }
}

MatchColors MatchColorsUtility::RandomColor(std::span<const MatchColors> availableColors,
                                            IRandom& random) {
    if (availableColors.empty()) return RandomColor(random);
    return availableColors[std::size_t(random.Range(0, int(availableColors.size())))];
}

void IStateWithAssignableColour::SetColors(MatchColors colors) {
    if (std::exchange(colors_, colors) != colors) ColorChanged.Raise();
}

MatchColors ColorableState::TryGetColour(const Piece* piece) {
    const auto* const state = piece ? piece->GetState<ColorableState>() : nullptr;
    return state ? state->Colors() : MatchColors::None;
}
