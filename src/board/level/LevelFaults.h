// What keeps a level from being played although its document can be read.
#pragma once
#include <string>
#include <vector>

class LevelData;
class PieceDefinitions;

namespace LevelFaults {
// The first piece that it names and nobody has defined, or nothing.
std::string FindUnknownPiece(const LevelData& level, const PieceDefinitions& definitions);

// The ids of all that comes into the board later.
std::vector<std::string> FindSpawned(const LevelData& level);

// Why no board can be made of it, as a sentence, or nothing.
std::string FindUnplayable(const LevelData& level);

// Where only one colour comes in, new pieces match for ever: the board never rests, and isn't won.
bool HasSingleColour(const LevelData& level);

// A piece that all have to be cleared of although none lies there: its goal shows no number. Or
// nothing.
std::string FindGoalWithoutPieces(const LevelData& level);

// Portals that lead back to themselves let pieces fall for ever.
bool HasPortalCircle(const LevelData& level);
}  // namespace LevelFaults
