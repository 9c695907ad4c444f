// What the build turns a shape file into: parts made of triangles, a skeleton, a painted face,
// clips. docs/models.md describes shape files. Lengths are in metres; the figure looks along +z.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/quaternion.h"
#include "foundation/values/vector.h"

#include <array>
#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct MeshBone {
    std::string name;  // in shape files
    std::string node;  // in the tree of nodes: "code_Head_M" for "head"
    int parent = -1;   // index of a bone before this one; -1: none
    Vector3 position;  // rest position, from the model's origin; all rest rotations are identity
};

struct SkinnedVertex {
    Vector3 position, normal;
    Vector2 cloth;                          // position on the pattern; 1 is one repeat
    std::uint8_t open = 255;                // how much light reaches it from all around; 255: all
    std::uint8_t tip = 0;                   // for hair: how far it is from the root
    std::array<std::uint8_t, 4> bones{};    // indices in the file, the highest weight first
    std::array<std::uint8_t, 4> weights{};  // add up to 255; all 0 in files without bones
};

// A position on cloth, measured in repeats of the picture.
struct ClothPoint {
    static constexpr float repeatLength = 24;  // centimetres
    Vector2 position;                          // right and down, seen from the front
    // The repeats around a closed part, such as a sleeve; 0: the part isn't closed.
    float repeatsAround = 0;
};

struct MeshPart {
    std::string name;    // other files use it to hide the part
    std::string colour;  // its key in the model's table of colours; with "2" added, the pattern's
    Colour defaultColour, defaultPatternColour;
    std::string pattern;  // "dots", "stripes", "check"; empty: plain
    float gloss = 0;
    std::vector<SkinnedVertex> points;
    std::vector<std::uint16_t> triangles;
    // Use fewer of the points, for people seen from afar.
    std::vector<std::uint16_t> lowDetailTriangles;
    std::vector<ClothPoint> cloth;  // empty unless the colour is "cloth"
    // For each blend shape, how far it moves each point at full weight; empty if it moves none.
    std::vector<std::vector<Vector3>> blendShapeOffsets;
};

// A patch of the painted face: it lies on a part like a sticker.
struct FacePatch {
    static constexpr int rows = 9;  // and as many columns; the top row comes first
    std::string name;               // "eye", "brow", "mouth", …
    int bone = 0;
    bool flipped = false;  // the copy on the other side of the face
    std::vector<Vector3> positions;
    std::vector<std::uint8_t> shown;                      // 0: there is no surface below
    std::vector<std::vector<Vector3>> blendShapeOffsets;  // as in MeshPart
};

struct SkeletonClip {
    struct TurnKey {
        float time = 0;
        Vector3 degrees;
    };
    struct MoveKey {
        float time = 0;
        Vector3 offset;
    };
    struct PictureKey {
        float time = 0;
        std::string picture;
    };
    struct Track {
        std::string bone;
        std::vector<TurnKey> turns;
        std::vector<MoveKey> moves;  // offsets from the rest position
    };
    std::string name;
    float length = 1;
    bool loops = true;
    std::vector<Track> tracks;
    std::vector<PictureKey> mouths;
};
using SharedClip = std::shared_ptr<const SkeletonClip>;

struct MeshFile {
    std::vector<MeshBone> bones;
    std::vector<std::string> hiddenParts;  // parts of other files that this one covers
    float armAngle = 0;  // degrees that wide clothes hold hanging arms off the body
    std::vector<std::string> blendShapes;  // names of the blend shapes
    std::vector<MeshPart> parts;
    std::vector<FacePatch> face;
    std::vector<SharedClip> clips;

    std::string Write() const;
    // Returns what is wrong if the file is truncated or damaged.
    static std::expected<MeshFile, std::string> Read(std::string_view bytes);
};
using SharedMeshFile = std::shared_ptr<const MeshFile>;

// Loads "people/body" from content/shapes/people/body.mesh, and keeps it while it is in use. If it
// is missing or damaged, logs that once and returns null.
SharedMeshFile FindMeshFile(const std::string& name);
