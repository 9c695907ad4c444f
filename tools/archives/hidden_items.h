// Makes the boards of the attic out of drawings, with a letter for each cell of a thing:
//
//   { things: { g: "glove", r: "ribbon" }, layouts: [["g..", "g..", ".rr"], …] }
#pragma once
#include <string>

// The text of a FindHiddenItemsCompositionDatabase. Throws what is wrong: a thing that is cut off
// or covered by another one, or for which the shelf beside the board has no place.
std::string MakeHiddenItemsBoards(const std::string& source);
