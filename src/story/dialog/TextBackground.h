// Two effects for text: a box behind each line, and a node that follows the upper left corner.
//
//   Behind: { TextBackground: { colour: "honey 40", margin: "8 4" } },
//   Words: { Text: {}, TextBackgroundCalculator: { textBackground: "Behind" } },
//
// Both nodes must have the same position and size, and the boxes must come first. If a node has
// effects that move letters, put them after these ones.
#pragma once
#include "engine/canvas/graphic.h"

#include <map>

struct TextBackgroundLine {
    Vector2 Min, Max;  // in the coordinates of the text
};

class TextBackground : public Graphic {
public:
    TextBackground() { touch = false; }
    void Members(MemberList& m) override;

    std::map<int, TextBackgroundLine> lines;  // by their approximate y coordinate
    Vector2 margin;

protected:
    void DrawContent(DrawList& list) override;
};

class TextBackgroundCalculator : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

private:
    int lineHeight_ = 20;  // letters whose y coordinates differ by less than this are in one line
    Ref<TextBackground> textBackground_;
};

class MeshPivotAligner : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    bool Active = false;

private:
    Ref<Node> transformToAlign_;
};
