#include "RocketAndBombCombos.h"

#include "VisualBomb.h"
#include "VisualRocket.h"

void VisualBombToBomb::ShowCombo(BombToBomb& combo, const ComboLogicInput&) {
    const VisualPiece* const piece = VisualBoard().GetVisualPiece(*combo.GetActivePiece());
    if (auto* const bomb = piece ? piece->Owner().Find<VisualBomb>() : nullptr)
        Run(VisualLogic(bomb->RunComboAnimation()));
}

Routine VisualBombToBomb::VisualLogic(Routine swelling) {
    co_yield std::move(swelling);
    VisualBoard().SoundPlayer().Play(comboSound_);
}

template <class T> void VisualRocketCombo<T>::Members(MemberList& m) {
    m("head", head_);
    m("launchEffect", launchEffect_);
    m("comboSound", comboSound_);
}

template <class T>
Routine VisualRocketCombo<T>::VisualLogic(std::shared_ptr<ActiveRocketState> state, Coord at) {
    ::VisualBoard& board = this->VisualBoard();
    board.SoundPlayer().Play(comboSound_);
    SpawnEffectOverCell(board, launchEffect_, Vector2(at));
    VisualRocketUtility::Run(std::move(state), board, head_);
    co_return;
}

template class VisualRocketCombo<BombToRocket>;
template class VisualRocketCombo<RocketToRocket>;
