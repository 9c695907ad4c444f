#include "RocketAndBombCombos.h"

#include "VisualBomb.h"
#include "VisualRocket.h"

void VisualBombToBomb::ShowCombo(BombToBomb& combo, const ComboLogicInput&) {
    const VisualPiece* const piece = VisualBoard().GetVisualPiece(*combo.GetActivePiece());
    if (auto* const bomb = piece ? piece->Owner().Find<VisualBomb>() : nullptr)
        Run(bomb->RunComboAnimation());
}

template <class T> void VisualRocketCombo<T>::Members(MemberList& m) {
    m("head", head_);
    m("launchEffect", launchEffect_);
    m("comboSound", comboSound_);
}

template <class T> void VisualRocketCombo<T>::ShowCombo(T& combo, const ComboLogicInput& input) {
    this->VisualBoard().SoundPlayer().Play(comboSound_);
    const Coord at = input.origin;
    SpawnEffectInstance(this->VisualBoard(), launchEffect_,
                        {float(at.x), float(at.y), beforeAllPieces});
    VisualRocketUtility::Run(combo.State(), this->VisualBoard(), head_);
}

template class VisualRocketCombo<BombToRocket>;
template class VisualRocketCombo<RocketToRocket>;
