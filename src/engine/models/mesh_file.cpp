#include "mesh_file.h"

#include <bit>
#include <type_traits>

static_assert(std::endian::native == std::endian::little);

namespace {
// Raise the number when the members below change, and also the one in archive.cpp, because archives
// contain people's clips in this format. Otherwise people from older archives don't move.
constexpr std::string_view start = "mesh 2\n";

struct MeshWriter {
    std::string bytes{start};

    template <class T> void Plain(const T* values, std::size_t count) {
        bytes.append(reinterpret_cast<const char*>(values), count * sizeof(T));
    }
    std::size_t Count(std::size_t count) {
        const auto written = std::uint32_t(count);
        Plain(&written, 1);
        return count;
    }
};

struct MeshReader {
    std::string_view rest;
    bool failed = false;

    template <class T> void Plain(T* values, std::size_t count) {
        const std::size_t size = count * sizeof(T);
        if (size > rest.size()) {
            failed = true;
            rest = {};
            return;
        }
        rest.copy(reinterpret_cast<char*>(values), size);  // unlike memcpy, accepts null for size 0
        rest.remove_prefix(size);
    }
    // Every item takes at least one byte, so a damaged file can't make this allocate all memory.
    std::size_t Count(std::size_t) {
        std::uint32_t count = 0;
        Plain(&count, 1);
        if (count > rest.size()) failed = true;
        return failed ? 0 : count;
    }
};

// From here on, everything works for writing and for reading. Plain types are copied byte by byte.
// They have no padding, which would contain random bytes.
template <class T> constexpr bool isPlain = std::is_arithmetic_v<T>;
template <> constexpr bool isPlain<Vector3> = true;
template <> constexpr bool isPlain<Colour> = true;

template <class Stream, class T> void Pass(Stream& s, T& value);

template <class Stream, class... T> void PassAll(Stream& s, T&... values) {
    (Pass(s, values), ...);
}

template <class Stream, class T> void Pass(Stream& s, std::vector<T>& values) {
    values.resize(s.Count(values.size()));
    if constexpr (isPlain<T>)
        s.Plain(values.data(), values.size());
    else
        for (T& value : values) Pass(s, value);
}

template <class Stream> void Pass(Stream& s, std::string& text) {
    text.resize(s.Count(text.size()));
    s.Plain(text.data(), text.size());
}

template <class Stream> void Pass(Stream& s, SharedClip& clip) {
    const auto copy =
        clip ? std::make_shared<SkeletonClip>(*clip) : std::make_shared<SkeletonClip>();
    PassAll(s, copy->name, copy->length, copy->loops, copy->tracks, copy->mouths);
    clip = copy;
}

template <class S> void PassMembers(S& s, MeshBone& b) {
    PassAll(s, b.name, b.node, b.parent, b.position);
}
template <class S> void PassMembers(S& s, SkeletonClip::TurnKey& k) {
    PassAll(s, k.time, k.degrees);
}
template <class S> void PassMembers(S& s, SkeletonClip::MoveKey& k) {
    PassAll(s, k.time, k.offset);
}
template <class S> void PassMembers(S& s, SkeletonClip::PictureKey& k) {
    PassAll(s, k.time, k.picture);
}
template <class S> void PassMembers(S& s, SkeletonClip::Track& t) {
    PassAll(s, t.bone, t.turns, t.moves);
}
template <class S> void PassMembers(S& s, SkinnedVertex& p) {
    PassAll(s, p.position, p.normal, p.cloth.x, p.cloth.y, p.open, p.tip);
    s.Plain(p.bones.data(), p.bones.size());
    s.Plain(p.weights.data(), p.weights.size());
}
template <class S> void PassMembers(S& s, ClothPoint& p) {
    PassAll(s, p.position.x, p.position.y, p.repeatsAround);
}
template <class S> void PassMembers(S& s, MeshPart& p) {
    PassAll(s, p.name, p.colour, p.defaultColour, p.defaultPatternColour, p.pattern, p.gloss,
            p.points, p.triangles, p.lowDetailTriangles, p.cloth, p.blendShapeOffsets);
}
template <class S> void PassMembers(S& s, FacePatch& p) {
    PassAll(s, p.name, p.bone, p.flipped, p.positions, p.shown, p.blendShapeOffsets);
}
template <class S> void PassMembers(S& s, MeshFile& f) {
    PassAll(s, f.bones, f.hiddenParts, f.armAngle, f.blendShapes, f.parts, f.face, f.clips);
}

template <class Stream, class T> void Pass(Stream& s, T& value) {
    if constexpr (isPlain<T>)
        s.Plain(&value, 1);
    else
        PassMembers(s, value);
}

// Checks all indices, and the lists that must have the same length. Null if the file is sound.
const char* FindError(const MeshFile& file) {
    for (std::size_t i = 0; i < file.bones.size(); ++i)
        if (file.bones[i].parent < -1 || file.bones[i].parent >= int(i))
            return "a bone's parent is missing";
    const auto fits = [&](const std::vector<std::vector<Vector3>>& changes, std::size_t points) {
        if (changes.size() != file.blendShapes.size()) return false;
        for (const auto& ways : changes)
            if (!ways.empty() && ways.size() != points) return false;
        return true;
    };
    for (const MeshPart& part : file.parts) {
        for (const auto* const triangles : {&part.triangles, &part.lowDetailTriangles})
            for (const std::uint16_t point : *triangles)
                if (point >= part.points.size()) return "a triangle refers to a missing point";
        for (const SkinnedVertex& point : part.points)
            for (std::size_t i = 0; i < point.bones.size(); ++i)
                if (point.weights[i] && point.bones[i] >= file.bones.size())
                    return "a point refers to a missing bone";
        if (!part.cloth.empty() && part.cloth.size() != part.points.size())
            return "the picture's places don't fit their part";
        if (!fits(part.blendShapeOffsets, part.points.size()))
            return "a blend shape doesn't fit its part";
    }
    for (const FacePatch& patch : file.face) {
        constexpr auto points = std::size_t(FacePatch::rows * FacePatch::rows);
        if (patch.positions.size() != points || patch.shown.size() != points || patch.bone < 0 ||
            patch.bone >= int(file.bones.size()) || !fits(patch.blendShapeOffsets, points))
            return "a patch of the face is incomplete";
    }
    return nullptr;
}
}  // namespace

std::string MeshFile::Write() const {
    MeshWriter writer;
    MeshFile copy = *this;
    PassMembers(writer, copy);
    return std::move(writer.bytes);
}

std::expected<MeshFile, std::string> MeshFile::Read(std::string_view bytes) {
    if (!bytes.starts_with(start)) return std::unexpected("it isn't a mesh file of this version");
    MeshReader reader{bytes.substr(start.size())};
    MeshFile file;
    PassMembers(reader, file);
    if (reader.failed || !reader.rest.empty()) return std::unexpected("it is truncated or damaged");
    if (const char* const fault = FindError(file)) return std::unexpected(fault);
    return file;
}
