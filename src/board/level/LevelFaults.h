// Finds faults that keep a level from being played, or won, although its file can be read.
#pragma once
#include <string>
#include <vector>

class LevelData;
class PieceDefinitions;

namespace LevelFaults {
// The id of the first piece that the level names but that isn't defined, or an empty string.
std::string FindUnknownPiece(const LevelData& level, const PieceDefinitions& definitions);

// The ids of all pieces that the level can spawn.
std::vector<std::string> FindSpawnablePieces(const LevelData& level);

// A sentence that says why the level can't be played, or an empty string.
std::string FindProblem(const LevelData& level);

// True if new pieces can only have one colour. They would match for ever, so the board would never
// be stable, and the level couldn't be won.
bool HasSingleColour(const LevelData& level);

// The id of a piece that must be cleared completely though there are none at the start, or an empty
// string. The goal for it would show no number.
std::string FindGoalWithoutPieces(const LevelData& level);

// True if portals lead back to themselves, so that pieces would fall for ever.
bool HasPortalLoop(const LevelData& level);
}  // namespace LevelFaults
