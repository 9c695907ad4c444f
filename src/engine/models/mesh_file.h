// What the build makes of a shape file: parts out of triangles, a skeleton, a painted face, clips.
// The lines of shape files are described in docs/models.md. Lengths are metres, the figure looks
// along +z.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/turn.h"
#include "foundation/values/vector.h"

#include <array>
#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct MeshBone {
    std::string name;  // as shape files call it
    std::string node;  // as the game does: "code_Head_M" for "head"
    int parent = -1;   // comes before it
    Vector3 place;     // at rest, from the model's origin; nothing is turned there
};

struct BentPoint {
    Vector3 place, normal;
    Vector2 cloth;                          // on the pattern: one repeat is 1
    std::uint8_t open = 255;                // how much light reaches it from all around
    std::uint8_t tip = 0;                   // of hair: how far it is from the root
    std::array<std::uint8_t, 4> bones{};    // of the file, those that pull most first
    std::array<std::uint8_t, 4> weights{};  // 255 together; none: it doesn't bend
};

// Where a picture lies on cloth. The unit is one repeat.
struct ClothPoint {
    static constexpr float repeat = 24;  // centimetres
    Vector2 place;                       // across and down, as it is seen from the front
    float around = 0;  // of what closes around something: how much longer the way back is
};

struct MeshPart {
    std::string name;    // by which other files hide it
    std::string colour;  // by which the model finds it in its table; with "2" that of the pattern
    Colour usual, usualPattern;
    std::string pattern;  // "dots", "stripes", "check"; empty: plain
    float gloss = 0;
    std::vector<BentPoint> points;
    std::vector<std::uint16_t> triangles;
    std::vector<std::uint16_t> fewTriangles;  // of some of the points, for who is seen from afar
    std::vector<ClothPoint> cloth;            // only where the colour is called so
    // How far each point goes when a changed size is fully on; empty where it changes nothing.
    std::vector<std::vector<Vector3>> changes;
};

// A piece of the painted face: it lies on a part like a sticker.
struct FacePatch {
    static constexpr int rows = 9;  // of as many places each, the topmost first
    std::string name;               // "eye", "brow", "mouth", …
    int bone = 0;
    bool flipped = false;  // the twin on the other side
    std::vector<Vector3> places;
    std::vector<std::uint8_t> shown;            // 0 where there is nothing to lie on
    std::vector<std::vector<Vector3>> changes;  // as those of parts
};

struct SkeletonClip {
    struct TurnKey {
        float time = 0;
        Vector3 degrees;
    };
    struct MoveKey {
        float time = 0;
        Vector3 way;
    };
    struct PictureKey {
        float time = 0;
        std::string picture;
    };
    struct Track {
        std::string bone;
        std::vector<TurnKey> turns;
        std::vector<MoveKey> moves;  // away from where it rests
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
    std::vector<std::string> hides;    // parts of other files that this one covers
    float arms = 0;                    // degrees by which wide clothes keep hanging arms off
    std::vector<std::string> changes;  // names of changed sizes
    std::vector<MeshPart> parts;
    std::vector<FacePatch> face;
    std::vector<SharedClip> clips;

    std::string Write() const;
    // Tells what is wrong with files that are cut off or damaged.
    static std::expected<MeshFile, std::string> Read(std::string_view bytes);
};
using SharedMeshFile = std::shared_ptr<const MeshFile>;

// "people/body" is content/shapes/people/body. Kept as long as somebody uses it. None, and one line
// in the log, when it isn't there or can't be read.
SharedMeshFile FindMeshFile(const std::string& name);
