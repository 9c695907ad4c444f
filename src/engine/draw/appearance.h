// How something will look when it is drawn, so that nobody draws the same picture twice.
#pragma once
#include "draw_list.h"
#include "renderer.h"

#include <string>

// Where a mesh is drawn, in whole pixels of the screen. Out of sight, a side isn't positive.
Rect PixelBoundsOf(const DrawList& list, const DrawList::Run& mesh);

class Appearance {
public:
    void Start();  // forgets all and keeps its memory
    void Add(const DrawList& list, Clear clear, const Colour& background);
    // Only what is no ornament. Those cost much more to compare, so they may come later, or never.
    void AddRest(const DrawList& list, Clear clear, const Colour& background);
    void AddOrnaments(const DrawList& list);

    std::size_t Digest() const;
    bool DiffersOnlyInOrnaments(const Appearance& other) const { return rest_ == other.rest_; }
    // Where ornaments have changed, in whole pixels of the screen. Parts that lie close together
    // become one, since each costs a little by itself.
    std::vector<Rect> ChangesSince(const Appearance& before) const;

private:
    // A triangle, or a mesh.
    struct Ornament {
        std::size_t look;
        Rect area;
    };

    // Calls for the indices of each stretch of ornaments, or for those between them.
    template <class Call> static void ForStretches(const DrawList& list, const DrawList::Run& run,
                                                   bool ornaments, const Call& call);
    void AddRestOf(const DrawList& list, const DrawList::Run& run);
    void AddOrnamentsOf(const DrawList& list, const DrawList::Run& run);

    std::string rest_;  // all that is no ornament, byte by byte
    std::vector<Ornament> ornaments_;
};
