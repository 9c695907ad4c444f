// The quay behind the track, in the light of each street. It goes on to both sides, further than
// any window shows.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/node/node.h"
#include "foundation/values/colour.h"

// Beside a picture: tints it from the left to the right.
class LevelRushQuayLight : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override { m("colour", colour); }
    void Modify(std::vector<Vertex>& corners) override;

    Colour colour;  // in the middle of its street
    Colour left, right;
};

class LevelRushQuay : public Component {
public:
    void Members(MemberList& m) override;
    // Streets end at these places.
    void Build(const std::vector<float>& streetEnds);

private:
    Node& AddPiece(int number, const std::vector<float>& streetEnds);

    std::vector<Ref<Node>> streets_;  // by turns; none of them is shown itself
    float pieceWidth_ = 800;
};
