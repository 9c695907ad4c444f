// How something will look when it is drawn, so that nobody draws the same picture twice.
#pragma once
#include "draw_list.h"
#include "renderer.h"

#include <string>
#include <utility>
#include <vector>

// Where a mesh is drawn, in whole pixels of the screen. Out of sight, a side isn't positive.
Rect PixelBoundsOf(const DrawList& list, const DrawList::Run& mesh);

class Appearance {
public:
    void Start();  // forgets all and keeps its memory
    void Add(const DrawList& list, Clear clear, const Colour& background);
    // Only what is no ornament. Those cost much more to compare, so they may come later, or never.
    void AddRest(const DrawList& list, Clear clear, const Colour& background);
    void AddOrnaments(const DrawList& list);

    // … of what is no ornament, after AddRest: without it, a change of that is one of the whole.
    void AddPieces(const DrawList& list);
    void TakePieces(Appearance& same) { std::swap(pieces_, same.pieces_); }

    std::size_t Digest() const;
    bool IsSeenLike(const Appearance& other) const { return frame_ == other.frame_; }
    bool DiffersOnlyInOrnaments(const Appearance& other) const {
        return IsSeenLike(other) && rest_ == other.rest_;
    }
    // Where it has changed, in whole pixels of the screen. Parts that lie close together become
    // one, since each costs a little by itself.
    std::vector<Rect> ChangesSince(const Appearance& before, const Rect& whole) const;

private:
    // A triangle, or a mesh.
    struct Piece {
        std::size_t look;
        Rect area;
    };

    // Calls for the indices of each stretch of ornaments, or for those between them.
    template <class Call> static void ForStretches(const DrawList& list, const DrawList::Run& run,
                                                   bool ornaments, const Call& call);
    void AddRestOf(const DrawList& list, const DrawList::Run& run);
    static void AddPiecesOf(const DrawList& list, const DrawList::Run& run, bool ornaments,
                            std::vector<Piece>& pieces);
    // False when they can't tell.
    bool AddChangedPieces(const Appearance& before, std::vector<Piece>& changed) const;

    std::string frame_;  // from where it is seen, and what else changes all of it
    std::string rest_;   // all that is no ornament, byte by byte
    std::vector<Piece> ornaments_, pieces_;  // in the order in which they are drawn
};
