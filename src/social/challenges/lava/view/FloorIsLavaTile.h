// A tile in the jam. It carries the players for one level, then sinks.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/fibers/routine.h"

class ClipPlayer;
class Particles;

// Where a player stands in the crowd, relative to its middle: the first one in front, the others
// close around and behind.
Vector2 PlaceInCrowd(int index);

class FloorIsLavaTile : public Component {
public:
    using Faces = std::vector<Ref<Node>>;

    void Members(MemberList& m) override;

    Vector3 PlaceOf(int index) const;  // in the coordinates of the tile's parent
    static float SizeOf(int index) { return index ? 1.0f : 1.3f; }
    void StandAt(const Faces& faces) const;

    // The faces jump one after another, and land on the places from firstPlace on.
    Routine AnimateProgressAvatars(const Faces& faces, int firstPlace) const;
    Routine AnimateFailedAvatars(const Faces& faces) const;  // the faces fall into the jam
    Routine AnimateSink() const;
    // Seconds until the last of this many jumps begins.
    static float SecondsUntilLast(int count);

private:
    Vector3 FallFrom(Vector3 place) const;

    Ref<ClipPlayer> skeletonGraphic_;
    std::string animationName_;
    Ref<Particles> bubbles_;
    NamedCall sinks_;
    Vector2 surface_;          // the middle of the crowd, relative to the tile
    Vector2 reach_{350, 165};  // how far the tile extends from there to each side
};
