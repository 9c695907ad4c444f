/*
 * Gives random colours to pieces and tries again while the result completes a formation. Start
 * first collects the colours of the level, then colours the pieces that have none. Both assignment
 * methods work on colourBucket_, a copy of the candidates that loses an entry with each failed
 * try, so their loops end. GetRandomColour without a pool draws from what is left in that bucket,
 * so its result depends on the assignment before it.
 */
#include "RandomMatchColorsAssignmentSystem.h"

#include "FormationChecking.h"
#include "Matchable.h"
#include "RandomColorGroupState.h"
#include "board/level/SpawningConfiguration.h"
#include "board/model/Pieces.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"
#include "foundation/random/random.h"

#include <algorithm>

namespace {
using ColouredState = IStateWithAssignableColour;
using Colours = RandomMatchColorsAssignmentSystem::Colours;

// Removes only the first entry of this colour. Removing them all would change all later random
// colours.
void RemoveOne(MatchColors colour, Colours& from) {
    if (const auto place = std::ranges::find(from, colour); place != from.end()) from.erase(place);
}

bool NeedsRandomColour(const Piece& piece) {
    const auto* const state = piece.States().GetStateImplementing<ColouredState>();
    return state && state->Colors() == MatchColors::None && Colorable::CanTakeRandomColour(piece);
}

struct ColourGroup {
    int id;
    std::vector<Piece*> pieces;
};

// Groups stay in the order in which their first pieces are found. That is also the order in which
// they draw their colours, so changing it changes the random results.
void AddToGroup(int id, Piece& piece, std::vector<ColourGroup>& groups) {
    auto group = std::ranges::find(groups, id, &ColourGroup::id);
    if (group == groups.end()) group = groups.insert(group, {id, {}});
    group->pieces.push_back(&piece);
}
}  // namespace

RandomMatchColorsAssignmentSystem::RandomMatchColorsAssignmentSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      formationSettings_(FormationSettings::Get(gameBoard)),
      neighborCache_(gameBoard, CellsFilter::AllCells),
      random_(gameBoard.CreateRandom()) {}

// Defined here because the header only declares IRandom, and unique_ptr needs the complete type to
// delete it.
RandomMatchColorsAssignmentSystem::~RandomMatchColorsAssignmentSystem() = default;

void RandomMatchColorsAssignmentSystem::Start() {
    neighborCache_.Rebuild();
    ExtractAvailableColours();
    InitStartingColours();
}

void RandomMatchColorsAssignmentSystem::ExtractAvailableColours() {
    // Each colour is kept once, so one that several spawners share isn't drawn more often than the
    // others.
    const auto add = [this](MatchColors colour) {
        if (colour != MatchColors::None && !Contains(availableColors_, colour))
            availableColors_.push_back(colour);
    };
    if (const auto* const spawning = gameBoard_.GetSystem<ISpawnerSystem>())
        for (const Spawner& spawner : spawning->SpawningConfiguration().spawners)
            if (const auto* const state = spawner.GetState<ColorableState>()) add(state->Colors());
    // Without coloured spawners there would be nothing to draw from, so the full list of colours
    // is used.
    if (availableColors_.empty()) std::ranges::for_each(MatchColorsUtility::AllColors, add);
}

// Colours groups first, so that single pieces also avoid formations with them.
void RandomMatchColorsAssignmentSystem::InitStartingColours() {
    std::vector<ColourGroup> groups;
    std::vector<Piece*> singlePieces;
    for (Piece& piece : gameBoard_.Pieces().IteratePieces(CellsFilter::AllCells)) {
        if (!NeedsRandomColour(piece)) continue;
        if (const auto* const group = piece.GetState<RandomColorGroupState>()) {
            AddToGroup(group->groupID, piece, groups);
            piece.States().RemoveState<RandomColorGroupState>();
        } else {
            singlePieces.push_back(&piece);
        }
    }
    // The groups share this copy, so they get different colours while it lasts. With three colours
    // that complete no formation, three groups use it up, and a fourth draws from all three again.
    // Single pieces don't use this pool.
    Colours pool = availableColors_;
    for (const ColourGroup& group : groups) AssignRandomColourAndRemoveFromPool(group.pieces, pool);
    for (Piece* const piece : singlePieces) AssignRandomColour(*piece);
}

bool RandomMatchColorsAssignmentSystem::IsPartOfFormation(Piece* piece) const {
    return FormationChecking::IsPiecePartOfFormation(*piece, formationSettings_.formations,
                                                     neighborCache_);
}

bool RandomMatchColorsAssignmentSystem::AssignRandomColour(Piece& piece,
                                                           const Colours* colourPool) {
    // A piece that must keep its own colour counts as done and isn't changed.
    if (!Colorable::CanTakeRandomColour(piece)) return true;
    auto* const state = piece.States().GetStateImplementing<ColouredState>();
    if (!state) return false;
    colourBucket_ = colourPool ? *colourPool : availableColors_;
    while (!colourBucket_.empty()) {
        state->SetColors(GetRandomColour());
        if (!IsPartOfFormation(&piece)) return true;
        // Takes out one entry of the failed colour. If red fails in a pool of red, red and blue,
        // then red and blue are left, and red may be tried once more.
        RemoveOne(state->Colors(), colourBucket_);
    }
    return false;
}

void RandomMatchColorsAssignmentSystem::AssignRandomColourAndRemoveFromPool(
    const std::vector<Piece*>& pieces, Colours& colourPool) {
    colourBucket_ = colourPool.empty() ? availableColors_ : colourPool;
    while (!colourBucket_.empty()) {
        const MatchColors colour = GetRandomColour();
        // The whole group is coloured before the check, because its own pieces can form a
        // formation together.
        for (Piece* const piece : pieces)
            if (auto* const state = piece->States().GetStateImplementing<ColouredState>())
                state->SetColors(colour);
        // The colour leaves the caller's pool only on success. If that pool was empty, there is
        // nothing to remove and it stays empty.
        if (std::ranges::none_of(pieces, [this](Piece* piece) { return IsPartOfFormation(piece); }))
            return RemoveOne(colour, colourPool);
        // When the last colour fails too, the pieces keep it and the caller's pool is unchanged.
        RemoveOne(colour, colourBucket_);
    }
}

MatchColors RandomMatchColorsAssignmentSystem::GetRandomColour() {
    return GetRandomColour(colourBucket_);
}

MatchColors RandomMatchColorsAssignmentSystem::GetRandomColour(const Colours& colourPool) {
    return MatchColorsUtility::RandomColor(colourPool, *random_);
}
