#include "MasterMindPanels.h"

#include "MasterMindAssets.h"
#include "engine/canvas/scroll_view.h"
#include "engine/node/rectangle.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "minigames/codes/MasterMindModel.h"

using enum MasterMindPiece::VisualState;

// ---------------------------------------------------------------- the row
void CurrentGuessPanel::SetLength(std::size_t length, const MasterMindAssetModel& assets) {
    while (pieceInstances_.size() > length) {
        pieceInstances_.back()->Owner().Destroy();
        pieceInstances_.pop_back();
        clicks_.pop_back();
    }
    while (pieceInstances_.size() < length) {
        const int place = int(pieceInstances_.size());
        MasterMindPiece& piece = assets.CreateMasterMindPiece(*piecesRoot_);
        piece.Owner().name = Format("Slot{0}", place + 1);
        clicks_.push_back(
            piece.Clicked.Connect([this, place] { RemovePieceRequested.Raise(place); }));
        pieceInstances_.emplace_back(piece);
    }
}

// The player can only take off buttons that aren't known to be right.
void CurrentGuessPanel::Show(const MasterMindModel& model, const MasterMindAssetModel& assets) {
    const auto guess = model.CurrentGuess();
    SetLength(guess.size(), assets);
    for (std::size_t i = 0; i < guess.size(); ++i) {
        MasterMindPiece& piece = *pieceInstances_[i];
        piece.SetColor(guess[i] ? guess[i]->Color : 0);
        piece.SetState(!guess[i]                               ? EmptySlot
                       : model.HasAlreadySolvedPortion(int(i)) ? Correct
                                                               : Pending);
        piece.SetPressable(piece.State() == Pending);
    }
}

Routine CurrentGuessPanel::ShowAnswer(MasterMindGuessResult result) const {
    constexpr float betweenButtons = 0.11f;
    const auto pieces = pieceInstances_;
    for (std::size_t i = 0; i < std::min(pieces.size(), result.ColorMatches.size()); ++i) {
        if (!pieces[i]) co_return;
        pieces[i]->SetPressable(false);
        if (pieces[i]->State() == Correct) continue;
        pieces[i]->SetColor(result.Colors[i]);
        pieces[i]->PlayAnswer(result.ColorMatches[i]);
        co_yield FiberHelper::Wait(betweenButtons);
    }
}

// ---------------------------------------------------------------- the choices
void MasterMindChoicesPanel::Show(const MasterMindModel& model,
                                  const MasterMindAssetModel& assets) {
    std::vector<int> colors = model.TargetSequence();
    std::ranges::sort(colors);
    const auto shows = [](const Ref<MasterMindPiece>& piece, int color) {
        return piece && piece->Color() == color;
    };
    if (!std::ranges::equal(choicePieceInstances_, colors, shows)) {
        clicks_.clear();
        for (const auto& old : choicePieceInstances_)
            if (old) old->Owner().Destroy();
        choicePieceInstances_.clear();
        for (const int color : colors) {
            MasterMindPiece& piece = assets.CreateMasterMindPiece(*buttonsArea_);
            piece.Owner().name = Format("Colour{0}", color);
            piece.SetColor(color);
            clicks_.push_back(piece.Clicked.Connect([this, color] { PieceChosen.Raise(color); }));
            choicePieceInstances_.emplace_back(piece);
        }
    }
    const std::vector<int> used = model.ColorsUsedInCurrentGuess();
    for (const auto& piece : choicePieceInstances_) {
        const bool isFree = !Contains(used, piece->Color());
        piece->SetState(isFree ? Pending : EmptySlot);
        piece->SetPressable(isFree);
    }
}

// ---------------------------------------------------------------- earlier guesses
void MasterMindHistoryPanel::Members(MemberList& m) {
    m("row", row_, "Copied for each guess");
    m("pieceSize", pieceSize_);
    m("empty", empty_, "Shown before the first guess");
}

void MasterMindHistoryPanel::OnCreated() {
    list_ = Owner().FindAbove<ScrollView>();
    dragBegan_ = list_->DragBegan.Connect([this] { framesToSettle_ = 0; });
}

void MasterMindHistoryPanel::OnEndOfFrame() {
    if (framesToSettle_ == 0) return;
    constexpr float speed = 5, settled = 0.0001f;
    const float place = list_->CanMoveAlong({0, 1}) ? list_->ScrollPosition().y : 0;
    if (place < settled) --framesToSettle_;
    const float left = place < settled ? 0 : 1 - std::min(1.0f, frameClock.step * speed);
    list_->SetScrollPosition({0, place * left});
}

void MasterMindHistoryPanel::Show(const MasterMindModel& model,
                                  const MasterMindAssetModel& assets) {
    const auto guesses = model.CurrentGuesses();
    if (guesses.size() < entries_.size()) {  // for example in the next stage
        for (const auto& entry : entries_)
            if (entry) entry->Destroy();
        entries_.clear();
    }
    while (entries_.size() < guesses.size()) AddGuess(guesses[entries_.size()], assets);
    empty_->SetActive(entries_.empty() && !model.AreAllStagesComplete());
}

void MasterMindHistoryPanel::AddGuess(const MasterMindGuessResult& guess,
                                      const MasterMindAssetModel& assets) {
    Node& parent = *row_->Parent();
    Node& row = parent.Add(row_->Copy());
    row.SetActive(true);
    entries_.emplace_back(row);
    for (std::size_t i = 0; i < std::min(guess.Colors.size(), guess.ColorMatches.size()); ++i) {
        MasterMindPiece& piece = assets.CreateMasterMindPiece(row);
        piece.Owner().GetRectangle().SetSize({pieceSize_, pieceSize_});
        piece.SetColor(guess.Colors[i]);
        piece.SetState(guess.ColorMatches[i] ? Correct : Incorrect);
        piece.SetPressable(false);
    }
    row.SetLayerRecursively(parent.layer);
    framesToSettle_ = 2;
}
