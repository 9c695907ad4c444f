#include "RocketAndBombCombos.h"

#include "VisualBomb.h"
#include "VisualRocket.h"

Routine VisualBombToBomb::RunVisualCombo(BombToBomb& combo, const ComboLogicInput&) {
    const VisualPiece* const piece = VisualBoard().GetVisualPiece(*combo.GetActivePiece());
    auto* const bomb = piece ? piece->Owner().Find<VisualBomb>() : nullptr;
    return bomb ? bomb->RunComboAnimation() : Routine();
}

template <class T> void VisualRocketCombo<T>::Members(MemberList& m) {
    m("head", head_);
    m("launchEffect", launchEffect_);
}

static Routine Launch(VisualBoard* board, std::shared_ptr<ActiveRocketState> state, Coord at,
                      std::string head, std::string effect) {
    SpawnEffectInstance(*board, effect, {float(at.x), float(at.y), -14});
    VisualRocketUtility::Run(std::move(state), *board, head);
    co_return;
}

template <class T>
Routine VisualRocketCombo<T>::RunVisualCombo(T& combo, const ComboLogicInput& input) {
    return Launch(&this->VisualBoard(), combo.State(), input.origin, head_, launchEffect_);
}

template class VisualRocketCombo<BombToRocket>;
template class VisualRocketCombo<RocketToRocket>;
