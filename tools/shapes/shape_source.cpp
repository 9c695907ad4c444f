/*
 * Parses shape files line by line into a ShapeSource. A Line hands out the words of one line and
 * puts its place in front of its errors, while one Reader goes through the main file and those
 * that it names, and picks a method by the first word. The order of lines matters: a solid, change
 * or track belongs to the part, solid or clip above it, and bones, colours and clips must be known
 * before they are used. The Reader keeps that context between lines. Solids stay in centimetres,
 * but bones and moves become metres with x reversed.
 */
#include "shape_source.h"

#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/text/errors.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <numbers>
#include <optional>
#include <stdexcept>

namespace {

// Reads a line word by word.
class Line {
public:
    Line(std::string_view text, std::string place) : rest_(text), place_(std::move(place)) {}

    const std::string& Location() const { return place_; }
    [[noreturn]] void Fail(const std::string& problem) const {
        throw std::runtime_error(place_ + ": " + problem);
    }

    bool AtEnd() {
        // Drops leading blanks, so this can't be const. Without the min, a line of blanks would
        // pass npos to substr, which throws. The carriage return counts as a blank, so Windows
        // line ends do no harm.
        rest_ = rest_.substr(std::min(rest_.find_first_not_of(" \t\r"), rest_.size()));
        return rest_.empty();
    }
    std::string_view Peek() {
        return AtEnd() ? std::string_view() : rest_.substr(0, rest_.find_first_of(" \t\r"));
    }
    std::string NextWord(const char* what) {
        const std::string_view word = Peek();
        if (word.empty()) Fail(std::string(what) + " is missing");
        rest_.remove_prefix(word.size());
        return std::string(word);
    }
    // Compares the whole next word, so "pair" doesn't match "pairs". If it differs, the word stays
    // and the caller can try another.
    bool Consume(std::string_view word) {
        if (Peek() != word) return false;
        rest_.remove_prefix(word.size());
        return true;
    }
    bool AtNumber() {
        float ignored = 0;
        return Parse(Peek(), ignored);
    }
    float NextNumber(const char* what) {
        const std::string word = NextWord(what);
        float number = 0;
        if (!Parse(word, number)) Fail("\"" + word + "\" isn't a number");
        return number;
    }
    Vector3 NextPosition(const char* what) {
        const float x = NextNumber(what), y = NextNumber(what);
        return {x, y, NextNumber(what)};
    }
    // Stops before the first word that isn't a number and leaves it there, so the options after a
    // solid's numbers remain for ReadOptions.
    std::vector<float> NextNumbers() {
        std::vector<float> all;
        while (AtNumber()) all.push_back(NextNumber("a number"));
        return all;
    }
    // ReadLine calls this after each line's own method, so a surplus word is an error instead of
    // being ignored.
    void End() {
        if (!AtEnd()) Fail("\"" + std::string(Peek()) + "\" isn't known here");
    }

private:
    static bool Parse(std::string_view word, float& number) {
        // NAN stands for a word that can't be read, so one check refuses both such words and
        // infinite values.
        number = ReadNumber<float>(word).value_or(NAN);
        return std::isfinite(number);
    }

    // This only refers to the text that Reader::Read holds, so a Line must not outlive it.
    // NextWord returns copies, which may be kept.
    std::string_view rest_;
    std::string place_;
};

// Turns "armL" into "armR". A name without the L, such as "head", stays as it is, so mirrored
// things in the middle keep their bone.
std::string RightCopyOf(std::string name) {
    if (name.ends_with('L')) name.back() = 'R';
    return name;
}

// Unlike RightCopyOf, this goes both ways, which a mirrored clip needs: "armR" becomes "armL" and
// "armL" becomes "armR".
std::string OtherSideOf(const std::string& bone) {
    return bone.ends_with('R') ? bone.substr(0, bone.size() - 1) + "L" : RightCopyOf(bone);
}

// Adds points, so that bent limbs and smooth outlines run smoothly through the given ones. numbers
// is how many numbers each point has.
std::vector<float> Smoothed(const std::vector<float>& points, int numbers) {
    // The result is a Catmull-Rom curve, which passes through each given point. Three points
    // become 4 + 4 + 1 = 9.
    constexpr int steps = 4;
    const int count = int(points.size()) / numbers;
    if (count < 3) return points;
    std::vector<float> smooth;
    // At both ends, the clamp repeats the outermost point in place of the neighbour that doesn't
    // exist.
    const auto at = [&](int point, int i) {
        return points[std::size_t(std::clamp(point, 0, count - 1) * numbers + i)];
    };
    for (int point = 0; point + 1 < count; ++point)
        for (int step = 0; step < steps; ++step)
            for (int i = 0; i < numbers; ++i) {
                const float t = float(step) / steps;
                const float a = at(point - 1, i), b = at(point, i), c = at(point + 1, i),
                            d = at(point + 2, i);
                smooth.push_back(
                    b +
                    t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))));
            }
    // The steps stop at t = 0.75, so the last point must be added separately.
    smooth.insert(smooth.end(), points.end() - numbers, points.end());
    return smooth;
}

class Reader {
public:
    explicit Reader(ShapeSource& source) : source_(source) {}
    void Read(const std::string& file, bool isNear);

private:
    void ReadLine(Line& line, const std::string& folder);
    void ReadColour(Line& line);
    Colour GetColour(Line& line, const std::string& name) const;
    void ReadBone(Line& line);
    void ReadPart(Line& line);
    void ReadSolid(Line& line, bool isPair);
    int ReadOptions(Line& line, Solid& solid);
    void SetShape(Line& line, Solid& solid, std::vector<float> numbers, bool isSkirt);
    void ReadChange(Line& line);
    void ReadPatch(Line& line);
    void ReadClip(Line& line);
    void ReadTrack(Line& line);
    void Mirror(Line& line, SkeletonClip& clip) const;
    void CheckLastPart() const;

    int FindBone(const std::string& name) const;
    int GetBone(Line& line, const std::string& name) const;
    SourcePart& LastPart(Line& line);
    SkeletonClip::Track& TrackOf(const std::string& bone);

    ShapeSource& source_;
    // True while the lines come from a file named by "with". Its bones and colours are shared, but
    // its clips, patches, hidden parts and arm angle are read and then dropped.
    bool onlyCastsShade_ = false;
    std::shared_ptr<SkeletonClip> clip_;  // the clip to which the next lines belong
    // A change line has no word for the shape, so ReadChange needs this to complete the new
    // outline like the first one.
    bool wasSkirt_ = false;
    std::size_t lastSolids_ = 0;  // how many the last line has made
};

void Reader::Read(const std::string& file, bool isNear) {
    const std::string text = ValueOrThrow(FileSystem::ReadAllText(file));
    // Noted before the lines are read, so that a file that names itself under the same path, even
    // through others, is refused in ReadLine instead of being read forever.
    source_.read.push_back(file);
    // Without a slash, rfind returns npos, and adding 1 gives 0, so the folder is empty.
    const std::string folder = file.substr(0, file.rfind('/') + 1);
    int number = 0;
    for (const std::string_view whole : Split(text, '\n')) {
        // Blank lines and comments are counted too, so that the number in messages matches the
        // file.
        Line line(whole.substr(0, whole.find('#')), file + ":" + std::to_string(++number));
        // Set again for each line, because a "with" line reads another file in between and leaves
        // this true.
        onlyCastsShade_ = isNear;
        if (!line.AtEnd()) ReadLine(line, folder);
    }
    CheckLastPart();
    // Otherwise, lines after a "with" could end up in the last clip of the file that it names.
    clip_ = nullptr;
}

// Tries the fixed first words before anything else. Any other line is a track while a clip is
// open, and a solid if not. ReadPart closes the clip again.
void Reader::ReadLine(Line& line, const std::string& folder) {
    if (line.Consume("with")) {
        const std::string file = folder + line.NextWord("a file") + ".txt";
        if (Contains(source_.read, file)) line.Fail("this file has already been read");
        if (!FileSystem::FileExists(file)) line.Fail("there is no " + file);
        Read(file, true);
    } else if (line.Consume("bone")) {
        ReadBone(line);
    } else if (line.Consume("colour")) {
        ReadColour(line);
    } else if (line.Consume("hides")) {
        // The word is taken before the check, so that End finds nothing left over in files that
        // only cast shade.
        while (!line.AtEnd())
            if (const std::string part = line.NextWord("a part"); !onlyCastsShade_)
                source_.file.hiddenParts.push_back(part);
    } else if (line.Consume("arms")) {
        const float degrees = line.NextNumber("an angle");
        if (!onlyCastsShade_) source_.file.armAngle = degrees;
    } else if (line.Consume("part")) {
        ReadPart(line);
    } else if (line.Consume("change")) {
        ReadChange(line);
    } else if (line.Consume("patch")) {
        ReadPatch(line);
    } else if (line.Consume("clip")) {
        ReadClip(line);
    } else if (clip_) {
        ReadTrack(line);
    } else {
        ReadSolid(line, line.Consume("pair"));
    }
    line.End();
}

// ---------------------------------------------------------------- bones
int Reader::FindBone(const std::string& name) const {
    const auto& bones = source_.file.bones;
    const auto found = std::ranges::find(bones, name, &MeshBone::name);
    return found != bones.end() ? int(found - bones.begin()) : -1;
}

int Reader::GetBone(Line& line, const std::string& name) const {
    // Without any bones, "-" stands for place 0. ReadSolid passes it then, because solids name no
    // bone in that case.
    const int bone = name == "-" && source_.file.bones.empty() ? 0 : FindBone(name);
    if (bone < 0) line.Fail("there is no bone \"" + name + "\"");
    return bone;
}

// "armL" is "Arm_L" in the game, and "head" is "Head_M".
static std::string NodeNameOf(const std::string& bone, bool isMovedByCode) {
    const bool hasSide = bone.ends_with('L') || bone.ends_with('R');
    std::string name = bone.substr(0, bone.size() - (hasSide ? 1 : 0));
    if (name[0] >= 'a' && name[0] <= 'z') name[0] = char(name[0] - 'a' + 'A');
    return (isMovedByCode ? "code_" : "") + name + "_" +
           (hasSide ? bone.substr(bone.size() - 1) : "M");
}

// A bone must come after its parent, so parents have lower indices than their children. A name
// that ends in L also adds the right bone: "armL" brings "armR" without a line of its own.
void Reader::ReadBone(Line& line) {
    const std::string name = line.NextWord("a name"), parent = line.NextWord("a parent");
    if (FindBone(name) >= 0) line.Fail("there is already a bone \"" + name + "\"");
    if (source_.file.bones.size() > 250) line.Fail("there are too many bones");
    const int above = parent == "-" ? -1 : GetBone(line, parent);
    const Vector3 place = line.NextPosition("a place") * metresPerCentimetre;
    const bool isMovedByCode = line.Consume("code");
    const std::string called =
        line.Consume("called") ? line.NextWord("a name") : NodeNameOf(name, isMovedByCode);
    // The mesh file's x points the other way, so this bone gets -x, and the right copy below keeps
    // the sign from the line. A place of 5 10 0 becomes -0.05 0.1 0 here and 0.05 0.1 0 there.
    source_.file.bones.push_back({name, called, above, {-place.x, place.y, place.z}});
    if (!name.ends_with('L')) return;
    // A name after "called" applies only to the bone on the line. The copy gets a node name made
    // from its own name, and hangs from the right copy of the parent, or from the same parent if
    // that is in the middle.
    source_.file.bones.push_back({RightCopyOf(name), NodeNameOf(RightCopyOf(name), isMovedByCode),
                                  above < 0 ? -1 : FindBone(RightCopyOf(parent)), place});
}

// ---------------------------------------------------------------- parts
void Reader::ReadColour(Line& line) {
    const std::string name = line.NextWord("a name"), digits = line.NextWord("a colour");
    Colour colour;
    if (digits.size() != 6 || !FromText(digits, colour))
        line.Fail("\"" + digits + "\" isn't a colour");
    // A repeated name replaces the colour, but parts above keep their default because they have
    // copied it.
    source_.colours[name] = colour;
}

Colour Reader::GetColour(Line& line, const std::string& name) const {
    const auto found = source_.colours.find(name);
    if (found == source_.colours.end()) line.Fail("there is no colour \"" + name + "\"");
    return found->second;
}

// Only the next part or the end of the file shows that no more solids will come, so the check runs
// then. The message gives the part's own line.
void Reader::CheckLastPart() const {
    if (!source_.parts.empty() && source_.parts.back().body.solids.empty())
        throw std::runtime_error(source_.parts.back().line + ": the part \"" +
                                 source_.parts.back().name + "\" has no shapes");
}

SourcePart& Reader::LastPart(Line& line) {
    // After a "with" line, the last part can belong to the other file. The comparison keeps this
    // file's solids out of it.
    if (source_.parts.empty() || source_.parts.back().onlyCastsShade != onlyCastsShade_)
        line.Fail("there must be a part first");
    return source_.parts.back();
}

// A new pattern must also be added to paint.cpp and icon.cpp, which draw it. Otherwise, the part is
// plain in the game, and has a check in icons.
void Reader::ReadPart(Line& line) {
    CheckLastPart();
    clip_ = nullptr;
    SourcePart part;
    part.line = line.Location();
    part.onlyCastsShade = onlyCastsShade_;
    part.name = line.NextWord("a name");
    part.colour = line.NextWord("a colour");
    while (!line.AtEnd()) {
        const std::string option = line.NextWord("an option");
        if (option == "cell")
            part.cell = line.NextNumber("a length");
        else if (option == "seam")
            part.body.seamWidth = line.NextNumber("a length");
        else if (option == "error")
            part.error = line.NextNumber("a length");
        else if (option == "gloss")
            part.gloss = line.NextNumber("a share");
        else if (option == "sways")
            part.sways = true;
        else if (option == "dots" || option == "stripes" || option == "check")
            part.pattern = option;
        else
            line.Fail("\"" + option + "\" isn't known here");
    }
    part.defaultColour = GetColour(line, part.colour);
    // The second colour is found by adding a 2 to the name: a part in "fur" with dots also needs
    // "fur2".
    if (!part.pattern.empty()) part.defaultPatternColour = GetColour(line, part.colour + "2");
    if (!(part.cell >= 0.3f)) line.Fail("a cell must be at least 0.3 wide");
    if (source_.FindPart(part.name)) line.Fail("there is already a part \"" + part.name + "\"");
    source_.parts.push_back(std::move(part));
}

// Reads a line such as "pair cut ball armL 0 5 0 2 2 2 seam 1", from which ReadLine has already
// taken "pair". The words must come in this order.
void Reader::ReadSolid(Line& line, bool isPair) {
    Solid solid;
    solid.cuts = line.Consume("cut");
    static const std::map<std::string, Solid::Kind, std::less<>> kinds{
        {"ball", Solid::Ball},     {"box", Solid::Box},      {"limb", Solid::Limb},
        {"turned", Solid::Turned}, {"skirt", Solid::Turned}, {"ring", Solid::Ring}};
    const std::string word = line.NextWord("a shape");
    const auto kind = kinds.find(word);
    if (kind == kinds.end()) line.Fail("there is no shape \"" + word + "\"");
    solid.kind = kind->second;
    const std::string bone = source_.file.bones.empty() ? "-" : line.NextWord("a bone");
    solid.bone = GetBone(line, bone);
    std::vector<float> numbers = line.NextNumbers();
    // The options must be read before SetShape, which depends on isSmooth and on a top given by
    // "from".
    const int copies = ReadOptions(line, solid);
    wasSkirt_ = word == "skirt";
    SetShape(line, solid, std::move(numbers), wasSkirt_);

    std::vector<Solid>& solids = LastPart(line).body.solids;
    const std::size_t before = solids.size();
    for (int i = 0; i < copies; ++i) {
        // Four copies stand at 0, 90, 180 and 270 degrees. The first heading is exactly 0 1, which
        // GetBounds recognises as unturned.
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(copies);
        solid.heading = {std::sin(angle), std::cos(angle)};
        solids.push_back(solid);
        // A bone on the left brings a mirrored twin even without "pair". The twin directly follows
        // its solid, and ReadChange looks for it there.
        if (!isPair && !bone.ends_with('L')) continue;
        Solid twin = solid.Mirrored();
        twin.bone = GetBone(line, RightCopyOf(bone));
        solids.push_back(std::move(twin));
    }
    lastSolids_ = solids.size() - before;
    // Each changed body began as a copy of this one, so it needs the new solids too. A solid must
    // have the same index in all of them, or ReadChange would alter the wrong one.
    for (auto& [name, body] : LastPart(line).changed)
        body.solids.insert(body.solids.end(), solids.begin() + long(before), solids.end());
}

// Returns the number of copies.
int Reader::ReadOptions(Line& line, Solid& solid) {
    int copies = 1;
    while (!line.AtEnd()) {
        const std::string option = line.NextWord("an option");
        if (option == "seam") {
            solid.seamWidth = line.NextNumber("a length");
        } else if (option == "turn") {
            solid.angle = line.NextNumber("an angle") * std::numbers::pi_v<float> / 180;
        } else if (option == "folds") {
            solid.foldCount = line.NextNumber("a number");
            solid.foldDepth = line.NextNumber("a depth");
        } else if (option == "from") {
            solid.top = line.NextNumber("a height");
        } else if (option == "flat") {
            solid.flatness = line.NextNumber("a share");
        } else if (option == "thick") {
            solid.thickness = line.NextNumber("a length");
        } else if (option == "strands") {
            solid.strandWidth = line.NextNumber("a width");
            // A whole number of widths lets the thread meet itself at the back, where the angle
            // jumps from half a turn to minus half a turn.
            solid.strandRise = std::round(line.NextNumber("a rise"));
        } else if (option == "smooth") {
            // Limbs are smoothed in any case, and balls and boxes have no outline.
            if (solid.kind != Solid::Turned && solid.kind != Solid::Ring)
                line.Fail("only turned shapes and rings can be smooth");
            solid.isSmooth = true;
        } else if (option == "along") {
            const std::string axis = line.NextWord("an axis");
            if (axis != "x" && axis != "z") line.Fail("the axis must be x or z");
            solid.axis = axis[0];
        } else if (option == "around") {
            // The fraction is dropped before the check, so 2.5 makes 2 copies and 1.9 is refused.
            copies = int(line.NextNumber("a number"));
            if (copies < 2 || copies > 100) line.Fail("the number must be from 2 to 100");
        } else {
            line.Fail("\"" + option + "\" isn't known here");
        }
    }
    return copies;
}

// A skirt is the outline of a turned shape that is hollow below.
void Reader::SetShape(Line& line, Solid& solid, std::vector<float> numbers, bool isSkirt) {
    const std::size_t count = numbers.size();
    const auto wrong = [&](const char* wanted) { line.Fail(std::string("this needs ") + wanted); };
    // The counts must be checked first, because the code below reads numbers at fixed places.
    switch (solid.kind) {
        case Solid::Ball:
            if (count != 6) wrong("six numbers: its middle and its radii");
            break;
        case Solid::Box:
            if (count != 7) wrong("seven numbers: its middle, half its sides, and its edges");
            break;
        case Solid::Limb:
            if (count < 8 || count % 4) wrong("four numbers for each of its points, at least two");
            break;
        case Solid::Turned:
        case Solid::Ring:
            if (count < 6 || count % 2) wrong("x and z, then two numbers for each corner");
            // A top of 0 means that the options gave none, so the height of the first corner is
            // used.
            if (solid.top == 0) solid.top = numbers[3];
            solid.bottom = numbers[count - 1];
    }
    // The radii are smoothed along with the places, so the thickness of a limb changes gradually
    // too.
    if (solid.kind == Solid::Limb) numbers = Smoothed(numbers, 4);
    if (solid.isSmooth) {
        // The first two numbers are the axis and not a corner, so they stay out of the curve.
        const std::vector<float> outline = Smoothed({numbers.begin() + 2, numbers.end()}, 2);
        numbers.resize(2);
        numbers.insert(numbers.end(), outline.begin(), outline.end());
    }
    if (isSkirt) {
        // Leads the outline from the hem to the axis at 40% of the height, then up to the top.
        // With a top of 50 and a bottom of 10, the hollow reaches up to 26. Done after the
        // smoothing, so that these corners aren't rounded.
        const float hollow = solid.bottom + (solid.top - solid.bottom) * 0.4f;
        numbers.insert(numbers.end(), {0.01f, hollow, 0.01f, solid.top});
    }
    const bool hasRadii = solid.kind == Solid::Ball || solid.kind == Solid::Box;
    // Solid::Distance divides by the radii of a ball, so a 0 must not get that far.
    if (hasRadii && !(std::min({numbers[3], numbers[4], numbers[5]}) > 0))
        line.Fail("a size must be more than 0");
    solid.numbers = std::move(numbers);
}

// Reads a change, which has other numbers for the last solid.
void Reader::ReadChange(Line& line) {
    const std::string name = line.NextWord("a name");
    SourcePart& part = LastPart(line);
    if (part.body.solids.size() < std::max(lastSolids_, std::size_t(1)))
        line.Fail("a change must follow the shape that it changes");
    if (lastSolids_ > 2) line.Fail("copies around an axis can't be changed");
    // The first line of a change copies the whole body as it is so far. Later lines with the same
    // name alter the same copy, so one change can affect several solids.
    Body& changed = part.changed.try_emplace(name, part.body).first->second;
    const std::size_t place = part.body.solids.size() - lastSolids_;
    // Starting from the unchanged solid brings its kind, top and smoothness into SetShape. Only
    // the numbers are handed on afterwards.
    Solid solid = part.body.solids[place];
    SetShape(line, solid, line.NextNumbers(), wasSkirt_);
    changed.solids[place].numbers = solid.numbers;
    if (lastSolids_ == 2) changed.solids[place + 1].numbers = solid.Mirrored().numbers;
    // Several parts can have a change of the same name, but the mesh file lists it once.
    if (!onlyCastsShade_ && !Contains(source_.file.blendShapes, name))
        source_.file.blendShapes.push_back(name);
}

void Reader::ReadPatch(Line& line) {
    SourcePatch patch;
    patch.line = line.Location();
    patch.name = line.NextWord("a name");
    const std::string bone = line.NextWord("a bone");
    patch.bone = GetBone(line, bone);
    patch.middle.x = line.NextNumber("a place");
    patch.middle.y = line.NextNumber("a place");
    patch.size.x = line.NextNumber("a width");
    patch.size.y = line.NextNumber("a height");
    patch.on = line.Consume("on") ? line.NextWord("a part") : "head";
    // Returns only after the whole line has been read, so mistakes in it are still reported.
    if (onlyCastsShade_) return;
    source_.patches.push_back(patch);
    // A patch in the middle needs no twin. One at x = 3 gets another at -3, flipped and on the
    // right bone.
    if (patch.middle.x == 0) return;
    patch.middle.x = -patch.middle.x;
    patch.flipped = true;
    patch.bone = GetBone(line, RightCopyOf(bone));
    source_.patches.push_back(patch);
}

// ---------------------------------------------------------------- clips
void Reader::ReadClip(Line& line) {
    const auto clip = std::make_shared<SkeletonClip>();
    const std::string name = line.NextWord("a name");
    if (line.Consume("mirrors")) {
        Mirror(line, *clip);
    } else {
        clip->length = line.NextNumber("a length");
        clip->loops = !line.Consume("once");
        if (!(clip->length > 0)) line.Fail("a clip must be longer than 0 seconds");
    }
    // Mirror overwrites the whole clip, including its name, so the new name can only be set after
    // it.
    clip->name = name;
    if (Contains(source_.file.clips, clip->name, &SkeletonClip::name))
        line.Fail("there is already a clip \"" + clip->name + "\"");
    // Set for files that only cast shade as well, so that the lines below are still read as
    // tracks, although the clip isn't listed.
    clip_ = clip;
    if (!onlyCastsShade_) source_.file.clips.push_back(clip);
}

void Reader::Mirror(Line& line, SkeletonClip& clip) const {
    const std::string name = line.NextWord("a clip");
    const auto& clips = source_.file.clips;
    const auto of = std::ranges::find(clips, name, &SkeletonClip::name);
    if (of == clips.end()) line.Fail("there is no clip \"" + name + "\" above");
    clip = **of;
    // In a mirror, turns about x stay while those about y and z reverse, so 10 20 30 becomes 10
    // -20 -30. Of a move, only x reverses.
    for (SkeletonClip::Track& track : clip.tracks) {
        track.bone = OtherSideOf(track.bone);
        for (auto& key : track.turns) key.degrees = {key.degrees.x, -key.degrees.y, -key.degrees.z};
        for (auto& key : track.moves) key.offset.x = -key.offset.x;
    }
}

// Turns and moves of a bone come on separate lines but share one track. Don't keep the reference
// beyond the next call, since adding a track may move the others.
SkeletonClip::Track& Reader::TrackOf(const std::string& bone) {
    const auto found = std::ranges::find(clip_->tracks, bone, &SkeletonClip::Track::bone);
    if (found != clip_->tracks.end()) return *found;
    return clip_->tracks.emplace_back(SkeletonClip::Track{.bone = bone, .turns = {}, .moves = {}});
}

// In shape files, x points in the opposite direction, so turns about y and z change their sign.
void Reader::ReadTrack(Line& line) {
    // Starts below 0 so that a first key at 0 counts as later. Times are compared only within one
    // line.
    float last = -1;
    const auto time = [&] {
        const float now = line.NextNumber("a time");
        if (now <= last || now > clip_->length)
            line.Fail("times must increase, up to the clip's length");
        return last = now;
    };
    if (line.Consume("mouth")) {
        while (!line.AtEnd()) {
            const float now = time();
            const std::string picture = line.NextWord("a picture");
            clip_->mouths.push_back({now, picture == "-" ? "" : picture});
        }
        return;
    }
    const bool moves = line.Consume("move");
    const std::string bone = line.NextWord("a bone");
    if (FindBone(bone) < 0) line.Fail("there is no bone \"" + bone + "\"");
    SkeletonClip::Track& track = TrackOf(bone);
    // The loop below would silently accept a line without keys.
    if (line.AtEnd()) line.Fail("a time is missing");
    // Each key is a time and three numbers: "move armL 0 5 0 0" stores an offset of -0.05 0 0
    // metres at 0 seconds.
    while (!line.AtEnd()) {
        const float now = time();
        const Vector3 v = line.NextPosition("an angle");
        if (moves)
            track.moves.push_back({now, Vector3{-v.x, v.y, v.z} * metresPerCentimetre});
        else
            track.turns.push_back({now, {v.x, -v.y, -v.z}});
    }
}
}  // namespace

// Returns null if there is no such part. The pointer leads into the list, so adding a part can
// invalidate it.
const SourcePart* ShapeSource::FindPart(std::string_view name) const {
    const auto found = std::ranges::find(parts, name, &SourcePart::name);
    return found != parts.end() ? &*found : nullptr;
}

// Negative inside a part, and 1e9 if no part is visible.
float ShapeSource::DistanceToParts(Vector3 place) const {
    float nearest = 1e9f;
    for (const SourcePart& part : parts)
        if (!Contains(file.hiddenParts, part.name))
            nearest = std::min(nearest, part.body.Distance(place));
    return nearest;
}

ShapeSource ReadShapes(const std::string& file) {
    ShapeSource source;
    Reader(source).Read(file, false);
    return source;
}
