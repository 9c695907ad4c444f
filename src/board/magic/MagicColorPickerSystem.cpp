#include "MagicColorPickerSystem.h"

#include "ListSort.h"
#include "Magic.h"
#include "board/model/BoardTime.h"
#include "board/model/ColorableState.h"

MagicColorPickerSystem::MagicColorPickerSystem(Pieces& pieces) : pieces_(pieces) {
    ReadMagic();
    for (const MatchColors color : MatchColorsUtility::AllColors)
        if (color != MatchColors::None) colorCounter_.push_back({color, 0});
}

void MagicColorPickerSystem::ReadMagic() {
    for (const auto& definition : pieces_.Definitions().IterateDefinitions()) {
        const auto* const magic = definition->GetComponent<Magic>();
        if (!magic) continue;
        idToTarget_ = magic->idToTarget;
        ignoreCellsWithPieceIds_ = magic->ignoreTargetsAtCellsContainingIds;
        delayBetweenColorCheck_ = magic->delayBetweenColorCheck;
        return;
    }
}

void MagicColorPickerSystem::Start() {
    CountAnew();
    UpdateMostFrequentAvailableColor();
    connections_.push_back(pieces_.PieceAdded.Connect([this](Piece& piece) { AddPiece(piece); }));
    connections_.push_back(
        pieces_.PieceRemoved.Connect([this](Piece& piece) { RemovePiece(piece); }));
    connections_.push_back(pieces_.Cells().EnabledCellsChanged.Connect([this] { CountAnew(); }));
}

// ---------------------------------------------------------------- counting
void MagicColorPickerSystem::Count(const Piece& piece, int change) {
    if (piece.Definition().id != idToTarget_) return;
    const MatchColors color = ColorableState::TryGetColour(&piece);
    for (ColorCount& counted : colorCounter_)
        if (counted.color == color) counted.count += change;
}

void MagicColorPickerSystem::AddPiece(Piece& piece) {
    if (piece.Definition().id != idToTarget_) return;
    Piece* const top = piece.Cell() ? piece.Cell()->GetPiece(BoardLayer::Top) : nullptr;
    if (top && std::ranges::count(ignoreCellsWithPieceIds_, top->Definition().id) > 0)
        blockingPieces_.push_back(top);
    else
        Count(piece, 1);
}

// What lay below a hiding piece counts from now on.
void MagicColorPickerSystem::RemovePiece(Piece& piece) {
    Count(piece, -1);
    if (std::erase(blockingPieces_, &piece) && piece.Cell())
        for (const Piece& uncovered : piece.Cell()->IteratePieces()) Count(uncovered, 1);
}

void MagicColorPickerSystem::CountAnew() {
    for (ColorCount& counted : colorCounter_) counted.count = 0;
    blockingPieces_.clear();
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) AddPiece(piece);
}

// ---------------------------------------------------------------- ranking
void MagicColorPickerSystem::Tick() {
    currentTimer_ -= BoardTime::DeltaTime();
    if (currentTimer_ > 0) return;
    if (!blockingPieces_.empty()) CountAnew();
    currentTimer_ = delayBetweenColorCheck_;
    UpdateMostFrequentAvailableColor();
}

void MagicColorPickerSystem::UpdateMostFrequentAvailableColor() {
    sortedAvailableColors_ = colorCounter_;
    std::erase_if(sortedAvailableColors_, [this](const ColorCount& counted) {
        return std::ranges::count(targetedColors_, counted.color) > 0;
    });
    ListSort(sortedAvailableColors_,
             [](const ColorCount& a, const ColorCount& b) { return b.count - a.count; });
}

MatchColors MagicColorPickerSystem::MostFrequentAvailableColor() const {
    return sortedAvailableColors_.empty() ? MatchColors::None : sortedAvailableColors_[0].color;
}

std::vector<MatchColors> MagicColorPickerSystem::GetTargetColors(int numColorsToTarget) const {
    std::vector<MatchColors> targetColors;
    FillTargetColors(targetColors, numColorsToTarget);
    return targetColors;
}

void MagicColorPickerSystem::FillTargetColors(std::vector<MatchColors>& targetColors,
                                              int numColorsToTarget) const {
    for (const ColorCount& available : sortedAvailableColors_) {
        if (int(targetColors.size()) >= numColorsToTarget) return;
        if (std::ranges::count(targetColors, available.color) == 0)
            targetColors.push_back(available.color);
    }
}

// ---------------------------------------------------------------- claims
void MagicColorPickerSystem::LockColors(const std::vector<MatchColors>& colors) {
    for (const MatchColors color : colors) {
        if (std::ranges::count(targetedColors_, color) == 0) targetedColors_.push_back(color);
        currentTimer_ = 0;  // it leaves the ranking at once
        Tick();
    }
}

void MagicColorPickerSystem::ReleaseColors(const std::vector<MatchColors>& colors) {
    for (const MatchColors color : colors) std::erase(targetedColors_, color);
}

void MagicColorPickerSystem::ColorCount::Members(MemberList& m) {
    m("color", color);
    m("count", count);
}

void MagicColorPickerSystem::Members(MemberList& m) {
    m("timer", currentTimer_);
    m("counts", colorCounter_);
    m("ranking", sortedAvailableColors_);
    m("claimed", targetedColors_);
}
