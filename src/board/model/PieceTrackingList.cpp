#include "PieceTrackingList.h"

#include "ColorableState.h"

#include <algorithm>

PieceTrackingList::PieceTrackingList(Pieces& pieces, Predicate predicate)
    : list_(Find(pieces, predicate)), predicate_(std::move(predicate)) {
    added_ = pieces.PieceAdded.Connect([this](Piece& piece) {
        if (!predicate_(piece)) return;
        list_.push_back(&piece);
        Added.Raise(piece);
    });
    removed_ = pieces.PieceRemoved.Connect([this](Piece& piece) {
        if (std::erase(list_, &piece)) Removed.Raise(piece);
    });
}

std::vector<Piece*> PieceTrackingList::Find(const Pieces& pieces, const Predicate& predicate) {
    std::vector<Piece*> found;
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        if (predicate(piece)) found.push_back(&piece);
    return found;
}

PieceCountTracker::PieceCountTracker(Pieces& pieces) {
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        AddToPieceCount(piece, 1);
    added_ = pieces.PieceAdded.Connect([this](Piece& piece) { AddToPieceCount(piece, 1); });
    removed_ = pieces.PieceRemoved.Connect([this](Piece& piece) { AddToPieceCount(piece, -1); });
}

void PieceCountTracker::AddToPieceCount(const Piece& piece, int toAdd) {
    const PieceDefinition* const definition = &piece.Definition();
    const auto known = std::ranges::find(pieceCounts_, definition, &Count::definition);
    if (known == pieceCounts_.end())
        pieceCounts_.push_back({definition, toAdd});
    else
        known->pieces += toAdd;
}

int PieceCountTracker::NumberOfPiecesWithId(std::string_view pieceId) const {
    for (const auto& [definition, pieces] : pieceCounts_)
        if (definition->id == pieceId) return pieces;
    return 0;
}

MatchColors GetMostFrequentNonBusyColorForId(const Pieces& pieces, std::string_view pieceId) {
    struct ColourCount {
        MatchColors colour;
        int pieces;
    };
    std::vector<ColourCount> counts;
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        const auto* const state = piece.GetState<ColorableState>();
        if (piece.IsBusy() || piece.Definition().id != pieceId || !state) continue;
        const auto known = std::ranges::find(counts, state->Colors(), &ColourCount::colour);
        if (known == counts.end())
            counts.push_back({state->Colors(), 1});
        else
            ++known->pieces;
    }
    const auto most = std::ranges::max_element(counts, {}, &ColourCount::pieces);  // first if tied
    return most == counts.end() ? MatchColors::None : most->colour;
}
