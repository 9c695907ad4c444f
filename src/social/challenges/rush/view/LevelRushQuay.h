// The quay behind the track, tinted for each street. It extends beyond both ends of the track, so
// that it also fills wide windows.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/node/node.h"
#include "foundation/values/colour.h"

// Tints the picture on the same node, from left to right.
class LevelRushQuayLight : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override { m("colour", colour); }
    void Modify(std::vector<Vertex>& corners) override;

    Colour colour;  // in the middle
    Colour left, right;
};

class LevelRushQuay : public Component {
public:
    void Members(MemberList& m) override;
    // streetEnds are positions along the track.
    void Build(const std::vector<float>& streetEnds);

private:
    Node& AddPiece(int number, const std::vector<float>& streetEnds);

    std::vector<Ref<Node>> streets_;  // copied in turn, never shown themselves
    float pieceWidth_ = 800;
};
