// A tile in the jam. It carries the players for one level, then sinks.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/fibers/routine.h"

class ClipPlayer;
class Particles;

// Where a player stands in the crowd, relative to its middle: the first one in front, the others
// close around and behind.
Vector2 PositionInCrowd(int index);

class FloorIsLavaTile : public Component {
public:
    using Faces = std::vector<Ref<Node>>;

    void Members(MemberList& m) override;

    Vector3 PositionOf(int index) const;  // in the coordinates of the tile's parent
    static float ScaleOf(int index) { return index ? 1.0f : 1.3f; }
    void PlaceFaces(const Faces& faces) const;

    // The faces jump one after another, and land on the places from firstPlace on.
    Routine AnimateProgressAvatars(const Faces& faces, int firstPlace) const;
    Routine AnimateFailedAvatars(const Faces& faces) const;  // the faces fall into the jam
    Routine AnimateSink() const;
    // Seconds until the last of this many jumps begins.
    static float SecondsUntilLastJump(int count);

private:
    Vector3 FindFallTarget(Vector3 place) const;

    Ref<ClipPlayer> skeletonGraphic_;
    std::string animationName_;
    Ref<Particles> bubbles_;
    NamedCall sinkSound_;
    Vector2 crowdCentre_;         // the middle of the crowd, relative to the tile
    Vector2 halfSize_{350, 165};  // how far the tile extends from crowdCentre_ to each side
};
