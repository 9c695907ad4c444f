// Makes the boards of the attic from drawings, in which each thing has a letter:
//
//   { things: { g: "glove", r: "ribbon" }, layouts: [["g..", "g..", ".rr"], …] }
#pragma once
#include <string>

// Returns the text of a FindHiddenItemsCompositionDatabase. Throws an error if the drawings are
// wrong, for example if a thing is cut off or covered by another one, or if the shelf next to the
// board has no place for it.
std::string MakeHiddenItemsBoards(const std::string& source);
