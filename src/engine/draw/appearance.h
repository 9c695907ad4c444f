// Describes how something will look when it's drawn, so that the same picture isn't drawn twice.
#pragma once
#include "draw_list.h"
#include "renderer.h"

#include <string>
#include <utility>
#include <vector>

// Where a mesh is drawn, in whole pixels of the screen. If it's beside the screen, the width or
// height isn't positive. If it reaches behind the camera, this is the whole screen.
Rect PixelBoundsOf(const DrawList& list, const DrawList::Run& mesh);

class Appearance {
public:
    void Start();  // clears it but keeps its memory
    void Add(const DrawList& list, Clear clear, const Colour& background);
    // Adds everything except ornaments. Those cost much more to compare, so they can be added
    // later, or never.
    void AddRest(const DrawList& list, Clear clear, const Colour& background);
    void AddOrnaments(const DrawList& list);

    // Adds everything except ornaments once more, piece by piece, so that ChangesSince can find the
    // areas that have changed. Without this, it returns the whole picture unless only ornaments
    // have changed.
    void AddPieces(const DrawList& list);
    void TakePieces(Appearance& same) { std::swap(pieces_, same.pieces_); }

    std::size_t Digest() const;
    bool HasSameView(const Appearance& other) const { return frame_ == other.frame_; }
    bool DiffersOnlyInOrnaments(const Appearance& other) const {
        return HasSameView(other) && rest_ == other.rest_;
    }
    // The areas that have changed, in whole pixels of the screen. Areas that are close together are
    // merged, since each one has a cost.
    std::vector<Rect> ChangesSince(const Appearance& before, const Rect& whole) const;

private:
    // A triangle, a mesh, or the start of a list.
    struct Piece {
        std::size_t hash;
        Rect area;
    };

    // Calls call(first, end) for each stretch of indices that belong to ornaments or, if
    // "ornaments" is false, to anything else.
    template <class Call> static void ForStretches(const DrawList& list, const DrawList::Run& run,
                                                   bool ornaments, const Call& call);
    void AddRestOf(const DrawList& list, const DrawList::Run& run);
    static void AddPiecesOf(const DrawList& list, const DrawList::Run& run, bool ornaments,
                            std::vector<Piece>& pieces);
    // Returns false if the pieces don't show what has changed.
    bool AddChangedPieces(const Appearance& before, std::vector<Piece>& changed) const;

    std::string frame_;  // the view, and anything else that changes the whole picture
    std::string rest_;   // everything except ornaments, byte by byte
    std::vector<Piece> ornaments_, pieces_;  // in drawing order
};
