#include "MagicColorPickerSystem.h"

#include "ListSort.h"
#include "Magic.h"
#include "board/model/ColorableState.h"
#include "board/systems/BoardTime.h"

MagicColorPickerSystem::MagicColorPickerSystem(Pieces& pieces) : pieces_(pieces) {
    for (const auto& definition : pieces_.Definitions().IterateDefinitions()) {
        const auto* const magic = definition->GetComponent<Magic>();
        if (!magic) continue;
        idToTarget_ = magic->idToTarget;
        ignoreCellsWithPieceIds_ = magic->ignoreTargetsAtCellsContainingIds;
        delayBetweenColorCheck_ = magic->delayBetweenColorCheck;
        return;
    }
}

// ---------------------------------------------------------------- ranking
void MagicColorPickerSystem::Tick() {
    currentTimer_ -= BoardTime::DeltaTime();
    if (currentTimer_ > 0) return;
    currentTimer_ = delayBetweenColorCheck_;
    UpdateMostFrequentAvailableColor();
}

bool MagicColorPickerSystem::IsHidden(const Piece& piece) const {
    const Piece* const top = piece.Cell()->GetPiece(BoardLayer::Top);
    return top && std::ranges::count(ignoreCellsWithPieceIds_, top->Definition().id) > 0;
}

// Counts from scratch, because pieces can also change their colour.
void MagicColorPickerSystem::UpdateMostFrequentAvailableColor() {
    sortedAvailableColors_.clear();
    for (const MatchColors color : MatchColorsUtility::AllColors)
        if (color != MatchColors::None && std::ranges::count(targetedColors_, color) == 0)
            sortedAvailableColors_.push_back({color, 0});
    for (const Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (piece.Definition().id != idToTarget_ || IsHidden(piece)) continue;
        const MatchColors color = ColorableState::TryGetColour(&piece);
        for (ColorCount& counted : sortedAvailableColors_) counted.count += counted.color == color;
    }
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
        currentTimer_ = 0;  // so that the colour leaves the ranking at once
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
    m("ranking", sortedAvailableColors_);
    m("claimed", targetedColors_);
}
