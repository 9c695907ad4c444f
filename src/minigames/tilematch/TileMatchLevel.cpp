/*
 * Reads a level's cloths from their JSON, looks for mistakes, and turns them into one flat list in
 * which links are indices. Both jobs start from Read, which gives one list for the layers and one
 * for those set aside. Links, overlaps and layer numbers are worked out within one of these
 * groups, while patterns and the total size are counted over both. The checks run in stages, since
 * later ones read values that earlier ones have checked. Laying out repeats no check, so it needs
 * a level without errors.
 */
#include "TileMatchLevel.h"

#include "TileHelper.h"
#include "foundation/text/format.h"

#include <cmath>
#include <map>
#include <ranges>

namespace tiles {
namespace {
using enum TileAbility;

// With more columns, a level would reach the cloths next to the table (ReturnTileGroupFirstPos).
constexpr float maxColumns = 7, maxRows = 10;
// Counts what is written in the layers. The patterns inside a drawer don't add to it, so a drawer
// is one cloth here.
constexpr std::size_t maxCloths = 200;
// maxStarch equals the default of CountUnlockFrozen. With more starch than that setting, the first
// stages would all show the same picture.
constexpr int maxStarch = 3, maxInDrawer = 9, maxNeighbours = 9;

// A cloth as it is written: [0.5, 2, "dots", { frozen: 3 }]
struct WrittenCloth {
    // A cloth with the wrong number of items keeps an empty pattern and isComplete = false, so
    // it's reported instead of being read any further.
    WrittenCloth(const Json& cloth, int inLayer) : json(&cloth), layer(inLayer) {
        const auto& items = cloth.Items();
        if (items.size() < 3 || items.size() > 4) return;
        position = {float(items[0].Number()), float(items[1].Number())};
        pattern = items[2].Text();
        isComplete = IsNumber(items[0]) && IsNumber(items[1]) && !pattern.empty() &&
                     (items.size() == 3 || items[3].Is() == Json::Kind::Table);
    }

    // Whole numbers have a kind of their own, so 2 and 0.5 differ in kind and both have to be
    // accepted.
    static bool IsNumber(const Json& value) {
        return value.Is() == Json::Kind::Integer || value.Is() == Json::Kind::Number;
    }
    // The empty value is static because a reference to it is returned.
    const Json& Options() const {
        static const Json none;
        return json->Items().size() == 4 ? json->Items()[3] : none;
    }
    const Json* Find(std::string_view word) const { return Options().Find(word); }
    std::string Name() const {
        return Format("the cloth at {0} {1} in layer {2}", position.x, position.y, layer + 1);
    }

    // Points into the level's layers, so the level must not change while its cloths are in use.
    const Json* json;
    int layer;  // from 0, the top one first, including empty ones
    Vector2 position;
    std::string pattern;
    bool isComplete = false;  // false: other checks make no sense
};
using WrittenGroup = std::vector<WrittenCloth>;

// The top layer comes first, so the first cloth in the list is in the highest layer that isn't
// empty. AddErrorsOf depends on this.
WrittenGroup Read(const TileMatchLevel::Layers& layers) {
    WrittenGroup cloths;
    for (std::size_t layer = 0; layer < layers.size(); ++layer)
        for (const Json& cloth : layers[layer]) cloths.emplace_back(cloth, int(layer));
    return cloths;
}

bool IsPosition(const Json& json) {
    const auto& items = json.Items();
    return items.size() == 2 && std::ranges::all_of(items, WrittenCloth::IsNumber);
}
// Only for values that passed IsPosition, because both items are read without looking at the size.
Vector2 ToPosition(const Json& json) {
    return {float(json.Items()[0].Number()), float(json.Items()[1].Number())};
}

// The places that the word points to, seen from the cloth: the other ends of its links.
std::vector<Vector2> LinkOffsetsOf(const WrittenCloth& cloth, std::string_view word) {
    const Json* const value = cloth.Find(word);
    if (!value) return {};
    // The value is a single position such as [1, 0]. Its items are plain numbers, so the loop
    // below would find nothing in it.
    if (word == "glued") return {ToPosition(*value)};
    // A key has a list of positions, but a lock starts with a count: [2, [1, 0]] gives only the
    // way 1 0, because 2 isn't a position.
    std::vector<Vector2> ways;
    for (const Json& item : value->Items())
        if (IsPosition(item)) ways.push_back(ToPosition(item));
    return ways;
}

// The cloth in that place whose other word points back, or null.
const WrittenCloth* FindOtherEnd(const WrittenGroup& all, const WrittenCloth& cloth, Vector2 way,
                                 std::string_view otherWord) {
    // A cloth at 1 2 that is glued to [1, 0] needs one at 2 2 that is glued to [-1, 0]. Exact
    // comparison works because halves have no rounding error. Layers aren't compared, so the two
    // ends may be in different ones.
    for (const WrittenCloth& other : all)
        if (&other != &cloth && other.position == cloth.position + way &&
            Contains(LinkOffsetsOf(other, otherWord), -way))
            return &other;
    return nullptr;
}

// Lock and key have a row each, so that a link is checked from both ends and a key without its
// lock is found as well.
constexpr struct {
    std::string_view word, otherWord;
    TileAbility ability;
} links[] = {
    {"glued", "glued", GluedAbility}, {"lock", "key", LockAbility}, {"key", "lock", UnlockAbility}};

// ---------------------------------------------------------------- faults
bool IsCount(const Json& json, int most) {
    return json.Is() == Json::Kind::Integer && json.Integer() >= 1 && json.Integer() <= most;
}

bool IsPattern(const Json& json) { return Contains(patterns, std::string_view(json.Text())); }

// What is wrong with the word's value, or an empty string.
std::string FindAbilityError(const std::string& word, const Json& value) {
    const auto& items = value.Items();
    if (word == "frozen")
        return IsCount(value, maxStarch) ? ""
                                         : Format("\"frozen\" must be from 1 to {0}", maxStarch);
    // AbilitiesOf only asks whether the word is there, so a cloth with "gold" set to false would
    // become gold too.
    if (word == "gold") return value.Boolean() ? "" : "\"gold\" can only be true";
    if (word == "glued") return IsPosition(value) ? "" : "\"glued\" must say where its partner is";
    // An empty list has to be refused separately, because all_of is true for it.
    if (word == "key")
        return !items.empty() && std::ranges::all_of(items, IsPosition)
                   ? ""
                   : "\"key\" must say where its locks are";
    if (word == "drawer")
        return !items.empty() && items.size() <= maxInDrawer &&
                       std::ranges::all_of(items, IsPattern)
                   ? ""
                   : Format("\"drawer\" must have 1 to {0} patterns", maxInDrawer);
    // For example [2, [1, 0]]: two neighbours, and the scissors one place to the right. The size
    // is checked first, so that both items exist.
    if (word == "lock")
        return items.size() == 2 && IsCount(items[0], maxNeighbours) && IsPosition(items[1])
                   ? ""
                   : "\"lock\" must say how many neighbours it needs, and where its scissors are";
    // Reports misspelt words, which AbilitiesOf would silently skip.
    return Format("there is no ability \"{0}\"", word);
}

std::string FindClothError(const WrittenCloth& cloth) {
    // 0.5 doubled is 1, which is whole. 0.25 doubled is 0.5, which rounds to something else and is
    // refused.
    const auto isHalf = [](float x) { return x * 2 == std::round(x * 2); };
    if (!isHalf(cloth.position.x) || !isHalf(cloth.position.y))
        return "places must be whole or half numbers";
    // A drawer may have any text as its pattern, because LayOut replaces it with "drawer" and
    // FindErrors doesn't count it.
    if (!Contains(patterns, std::string_view(cloth.pattern)) && !cloth.Find("drawer"))
        return Format("there is no pattern \"{0}\"", cloth.pattern);
    const Json::MemberMap& words = cloth.Options().Members();
    if (cloth.Find("drawer") && words.size() > 1) return "a drawer can't have other abilities";
    for (const auto& [word, value] : words)
        if (const std::string fault = FindAbilityError(word, value); !fault.empty()) return fault;
    return {};
}

// Needs a group in which each cloth has passed FindClothError, because the values of the links are
// read unchecked.
std::string FindLinkError(const WrittenCloth& cloth, const WrittenGroup& all) {
    for (const auto& [word, otherWord, ability] : links)
        for (const Vector2 way : LinkOffsetsOf(cloth, word)) {
            // The message names the place where the other end should be: for a cloth at 2 1 with
            // the way 0 -1, that is 2 0.
            if (!FindOtherEnd(all, cloth, way, otherWord))
                return Format("nothing at {0} {1} points back to its \"{2}\"",
                              cloth.position.x + way.x, cloth.position.y + way.y, word);
            // As places are halves, only the four straight directions have a length of exactly 1.
            // GluedFxAnimationView knows just two rotations for the stitches, level and upright.
            if (ability == GluedAbility && Length(way) != 1)
                return "its partner must be right next to it";
        }
    return {};
}

std::string FindPositionError(const WrittenCloth& cloth, const WrittenGroup& all, int topLayer) {
    // Cloths in the top layer have nothing above them and need no cover.
    bool isCovered = cloth.layer == topLayer;
    for (const WrittenCloth& other : all) {
        if (&other == &cloth) continue;
        // As y points up, a drawer at 2 3 needs the place at 2 2. This comes before the layers are
        // compared, so a cloth in any layer of the group is in the way.
        if (cloth.Find("drawer") && Overlap(other.position, cloth.position - Vector2{0, 1}))
            return "the place below a drawer has to be free";
        if (!Overlap(other.position, cloth.position)) continue;
        if (other.layer == cloth.layer) return "another one overlaps it";
        // A smaller number means further up, as the top layer is written first.
        if (other.layer < cloth.layer) isCovered = true;
    }
    return isCovered ? "" : "nothing covers it, so it would never become free";
}

// Adds at most one fault per cloth in each stage, so a cloth can be listed for its links and again
// for its position.
void AddErrorsOf(const WrittenGroup& group, std::vector<std::string>& faults) {
    const auto tell = [&](const WrittenCloth& cloth, const std::string& fault) {
        if (!fault.empty()) faults.push_back(Format("{0}: {1}", cloth.Name(), fault));
    };
    for (const WrittenCloth& cloth : group)
        tell(cloth, cloth.isComplete ? FindClothError(cloth) : "a place and a pattern expected");
    // The next stages read link values unchecked, and front() needs a cloth. The list of faults is
    // shared, so a fault in the first group also ends the checks of the second one here.
    if (!faults.empty() || group.empty()) return;
    for (const WrittenCloth& cloth : group) tell(cloth, FindLinkError(cloth, group));
    for (const WrittenCloth& cloth : group)
        tell(cloth, FindPositionError(cloth, group, group.front().layer));
}

// Measured between the middles of cloths, not their edges, so one cloth alone has a size of 0.
struct Bounds {
    Vector2 low, high;
};
Bounds BoundsOf(const TileMatchLevel& level) {
    // Low starts above high, so that cloths replace both. Without a cloth they would stay that
    // way, which is why FindErrors deals with empty levels before it gets here.
    Bounds bounds{{99, 99}, {-99, -99}};
    for (const auto* const layers : {&level.layers, &level.aside})
        for (const WrittenCloth& cloth : Read(*layers)) {
            // A drawer also takes up the place below it: one at 2 3 reaches down to 2 2.
            const float below = cloth.Find("drawer") ? 1 : 0;
            bounds.low = {std::min(bounds.low.x, cloth.position.x),
                          std::min(bounds.low.y, cloth.position.y - below)};
            bounds.high = {std::max(bounds.high.x, cloth.position.x),
                           std::max(bounds.high.y, cloth.position.y)};
        }
    return bounds;
}
}  // namespace

void TileMatchLevel::Members(MemberList& m) {
    m("layers", layers);
    m("aside", aside);
    m("lesson", lesson);
    // Has to come after the fields above, because the checks read them.
    for (const std::string& fault : FindErrors()) m.ReportError(fault);
}

std::vector<std::string> TileMatchLevel::FindErrors() const {
    std::vector<std::string> faults;
    std::map<std::string, int> amounts;
    // Comes first, because the checks below compare cloths with each other, and that work grows
    // with the square of their number.
    if (Read(layers).size() + Read(aside).size() > maxCloths)
        return {Format("more than {0} cloths", maxCloths)};
    for (const Layers* const group : {&layers, &aside}) {
        const WrittenGroup cloths = Read(*group);
        AddErrorsOf(cloths, faults);
        for (const WrittenCloth& cloth : cloths) {
            const Json* const drawer = cloth.Find("drawer");
            // The drawer itself is no cloth, but its contents are. One with two "dots" and a
            // single "dots" elsewhere make a complete three.
            if (!drawer) ++amounts[cloth.pattern];
            if (drawer)
                for (const Json& inside : drawer->Items()) ++amounts[inside.Text()];
        }
    }
    // Amounts and bounds would mean little if cloths are malformed, so those faults are reported
    // alone.
    if (!faults.empty()) return faults;
    if (amounts.empty()) return {"there is no cloth"};
    for (const auto& [pattern, amount] : amounts)
        if (amount % 3 != 0)
            faults.push_back(Format(
                "cloths with the pattern \"{0}\": {1}, where a multiple of three is expected",
                pattern, amount));
    const Bounds bounds = BoundsOf(*this);
    // Seven columns have their middles at 0 to 6, a distance of 6, hence the - 1. Both groups
    // together have to fit.
    if (bounds.high.x - bounds.low.x > maxColumns - 1 || bounds.high.y - bounds.low.y > maxRows - 1)
        faults.push_back(Format("more than {0} columns or {1} rows", maxColumns, maxRows));
    return faults;
}

// ---------------------------------------------------------------- laying it out
namespace {
// CheckConditionAbility comes last, because it needs the counters that the other abilities change.
std::vector<TileAbility> AbilitiesOf(const WrittenCloth& cloth) {
    constexpr struct {
        std::string_view word;
        TileAbility ability;
    } words[] = {{"frozen", FrozenAbility}, {"glued", GluedAbility},      {"lock", LockAbility},
                 {"key", UnlockAbility},    {"drawer", GeneratorAbility}, {"gold", GoldAbility}};
    std::vector<TileAbility> abilities;
    // The order of the table decides, not the order of words in the level.
    for (const auto& [word, ability] : words)
        if (cloth.Find(word)) abilities.push_back(ability);
    if (abilities.empty()) return {NormalAbility};
    abilities.push_back(CheckConditionAbility);
    return abilities;
}

// These are the values at the start: { frozen: 3 } gives 3, and a drawer with four patterns gives
// 4. Gold, glued cloths and keys have no counter.
std::vector<AbilityCounterState> CountersOf(const WrittenCloth& cloth) {
    std::vector<AbilityCounterState> counters;
    if (const Json* const starch = cloth.Find("frozen"))
        counters.push_back({FrozenAbility, int(starch->Integer())});
    if (const Json* const lock = cloth.Find("lock"))
        counters.push_back({LockAbility, int(lock->Items()[0].Integer())});
    if (const Json* const drawer = cloth.Find("drawer"))
        counters.push_back({GeneratorAbility, int(drawer->Items().size())});
    return counters;
}

// Numbers the layers from the bottom, without empty ones. If the lowest one has drawers, there is
// another one below it for their contents.
std::map<int, int> NumberLayers(const WrittenGroup& group) {
    // If layers 0, 2 and 3 have cloths, 3 becomes 0, 2 becomes 1 and 0 becomes 2. With a drawer in
    // layer 3, they become 1, 2 and 3, and its contents get 0.
    std::map<int, int> numbers;
    // Merely naming the key adds it, so each layer that is in use appears once.
    for (const WrittenCloth& cloth : group) numbers[cloth.layer];
    if (numbers.empty()) return numbers;
    const int lowest = numbers.rbegin()->first;
    int number = std::ranges::any_of(group, [lowest](const WrittenCloth& cloth) {
        return cloth.layer == lowest && cloth.Find("drawer");
    });
    for (auto layer = numbers.rbegin(); layer != numbers.rend(); ++layer) layer->second = number++;
    return numbers;
}

// Builds the list in steps: Add for all drawers and cloths, then FillDrawers and AddLinks, which
// look up the indices that Add has stored. Cloths are known by their address, so the groups must
// stay where they are until the end.
class Layout {
public:
    // Adds either the drawers or the cloths of a group. Add the drawers of both groups first.
    void Add(const WrittenGroup& group, GroupType type, bool drawers) {
        const std::map<int, int> numbers = NumberLayers(group);
        // The map goes from the top layer to the lowest, so reversed, the lowest cloths are added
        // first.
        for (auto [layer, number] : numbers | std::views::reverse)
            for (const WrittenCloth& cloth : group) {
                if (cloth.layer != layer || bool(cloth.Find("drawer")) != drawers) continue;
                places_[&cloth] = int(laidOut.size());
                laidOut.push_back({.pattern = drawers ? "drawer" : cloth.pattern,
                                   .position = cloth.position,
                                   .layer = number,
                                   .group = type,
                                   .abilities = AbilitiesOf(cloth),
                                   .counters = CountersOf(cloth),
                                   .links = {}});
            }
    }

    void FillDrawers(const WrittenGroup& group) {
        for (const WrittenCloth& cloth : group) {
            const Json* const drawer = cloth.Find("drawer");
            if (!drawer) continue;
            const int place = places_[&cloth];
            for (const Json& inside : drawer->Items()) {
                // Fetched again for each pattern, because the push_back below may move the list
                // and leave an older reference dangling.
                const LaidOutTile& around = laidOut[std::size_t(place)];
                LaidOutTile tile{.pattern = inside.Text(),
                                 .position = around.position,
                                 .layer = around.layer - 1,
                                 .group = around.group,
                                 .abilities = {NormalAbility},
                                 .counters = {},
                                 .links = {place},
                                 .isInDrawer = true};
                // The size before adding is the index that the new cloth will get. Links go both
                // ways: if drawer 0 is filled when the list has 12 entries, it links to 12, 13 and
                // so on, and each of these links back to 0.
                laidOut[std::size_t(place)].links.push_back(int(laidOut.size()));
                laidOut.push_back(std::move(tile));
            }
        }
    }

    // FindOtherEnd finds something for each link of a level without errors. With null, places_
    // would add an entry of 0 and link to the first tile in the list.
    void AddLinks(const WrittenGroup& group) {
        for (const WrittenCloth& cloth : group)
            for (const auto& [word, otherWord, ability] : links)
                for (const Vector2 way : LinkOffsetsOf(cloth, word))
                    laidOut[std::size_t(places_[&cloth])].links.push_back(
                        places_[FindOtherEnd(group, cloth, way, otherWord)]);
    }

    std::vector<LaidOutTile> laidOut;

private:
    std::map<const WrittenCloth*, int> places_;
};
}  // namespace

Vector2 TileMatchLevel::Middle() const {
    const Bounds bounds = BoundsOf(*this);
    return (bounds.low + bounds.high) / 2;
}

std::vector<LaidOutTile> TileMatchLevel::LayOut(Vector2 middle) const {
    // Kept until the end, because the layout stores the addresses of these cloths.
    const WrittenGroup first = Read(layers), second = Read(aside);
    Layout layout;
    for (const bool drawers : {true, false}) {
        layout.Add(first, GroupType::Reveal, drawers);
        layout.Add(second, GroupType::Hide, drawers);
    }
    for (const WrittenGroup* const group : {&first, &second}) {
        layout.FillDrawers(*group);
        layout.AddLinks(*group);
    }
    // Both groups move by the same amount and keep their places relative to each other. If the
    // middle is at 3 2 and should be at 0 3, everything moves by -3 1.
    const Vector2 shift = middle - Middle();
    for (LaidOutTile& tile : layout.laidOut) tile.position += shift;
    // A member isn't moved by a plain return, so without std::move the whole list would be copied.
    return std::move(layout.laidOut);
}
}  // namespace tiles
