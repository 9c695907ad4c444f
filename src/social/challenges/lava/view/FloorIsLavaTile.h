// Something that stands in the jam and carries the field for one level, then sinks.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/fibers/routine.h"

class ClipPlayer;
class Particles;

// Where somebody stands among many: the first one in front, the others close around and behind.
// From the middle of the crowd.
Vector2 PlaceInCrowd(int index);

class FloorIsLavaTile : public Component {
public:
    using Faces = std::vector<Ref<Node>>;

    void Members(MemberList& m) override;

    Vector3 PlaceOf(int index) const;  // in the coordinates of the tile's parent
    static float SizeOf(int index) { return index ? 1.0f : 1.3f; }
    void StandAt(const Faces& faces) const;

    // One after another; they land on the places from the first one on.
    Routine AnimateProgressAvatars(const Faces& faces, int firstPlace) const;
    Routine AnimateFailedAvatars(const Faces& faces) const;  // into the jam, beside the tile
    Routine AnimateSink() const;
    // Until the last of so many jumps.
    static float SecondsUntilLast(int count);

private:
    Vector3 FallFrom(Vector3 place) const;

    Ref<ClipPlayer> skeletonGraphic_;
    std::string animationName_;
    Ref<Particles> bubbles_;
    NamedCall sinks_;
    Vector2 surface_;          // the middle of the crowd
    Vector2 reach_{350, 165};  // how far it goes from there to each side; then there is jam
};
