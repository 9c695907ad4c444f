// The parts and animations of a figure, written in content/Figures/NAME.json:
//
//   { drawing: "power/seeker",
//     parts: [{ name: "wing-left", on: "body" }, { name: "body" }],
//     animations: { flap: { moves: [{ part: "wing-left", turn: { keys: [ … ] } }],
//                           events: [{ time: 0.2, name: "down" }] } } }
//
// Lengths are in units of the drawing, from its middle; y points up. Positive turns are
// anticlockwise.
#pragma once
#include "engine/draw/picture.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"
#include "foundation/values/matrix.h"

#include <map>

// How a part differs from the drawing.
struct PartPose {
    Vector2 place;
    float turn = 0;  // degrees
    Vector2 scale{1, 1};
    Colour colour;
    const Picture* picture = nullptr;

    Matrix TransformAbout(Vector2 pivot) const;  // turned and scaled about the pivot
};

struct FigurePart {
    std::string name;
    std::string on;  // the part that it is attached to; empty: the figure itself
    PartPose rest;   // default picture: the drawing's layer with this name
    int parent = -1;

    void Members(MemberList& m);
};

// How an animation moves a part. Whatever it doesn't set stays as it is.
struct PartMotion {
    struct ColourKey {
        float time = 0;
        Colour colour;
        void Members(MemberList& m);
    };
    struct PictureKey {
        float time = 0;
        const Picture* picture = nullptr;
        void Members(MemberList& m);
    };

    std::string part;
    int index = -1;
    Curve x, y, turn, width, height, size;
    std::vector<ColourKey> colours;  // blended from one to the next
    std::vector<PictureKey> pictures;

    void Members(MemberList& m);
    void Apply(PartPose& pose, float time) const;
    float Length() const;
};

struct FigureEvent {
    float time = 0;
    std::string name;
    void Members(MemberList& m);
};

struct FigureAnimation {
    float length = 0;  // seconds; default: up to the last key or event
    std::vector<PartMotion> moves;
    std::vector<FigureEvent> events;  // sorted by time

    void Members(MemberList& m);
    void OnMembersRead();
};

struct FigureData {
    std::string drawing;
    std::vector<FigurePart> parts;  // from back to front
    std::vector<int> parentsFirst;
    std::map<std::string, std::map<std::string, const Picture*>> skins;  // other pictures for parts
    std::map<std::string, FigureAnimation> animations;

    void Members(MemberList& m);
    int FindPart(std::string_view name) const;  // -1: none

private:
    void ResolveNames(MemberList& m);
    void SortParts(MemberList& m);
    std::string FindCycle(int part) const;
};

// A member's reference to a figure. It may be empty.
struct FigureName {
    std::string path;
    const FigureData* data = nullptr;
};

inline std::string ToText(const FigureName& figure) { return figure.path; }
bool FromText(std::string_view path, FigureName& figure, MemberList& list);
