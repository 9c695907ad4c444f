#include "icons.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "tools/shapes/icon.h"
#include "tools/shapes/mesh_maker.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

namespace {
NAMED_ENUM(IconsOf, Furniture, People, Accessories, HairColours)
struct IconList {
    IconsOf of = IconsOf::Furniture;
    void Members(MemberList& m) { m("of", of); }
};

using Entry = JsonText::Entry;

// A template, without those that it is made like: shapes stand in itself.
class TemplateText {
public:
    explicit TemplateText(std::string file) : file(std::move(file)) {
        const auto read = FileSystem::ReadAllText(this->file);
        if (!read) throw std::runtime_error(read.error());
        text_ = std::make_unique<std::string>(*read);
        auto parsed = JsonText::Parse(*text_, JsonText::Content);
        if (!parsed) throw std::runtime_error(this->file + ", " + parsed.error());
        document_ = std::make_unique<JsonText>(std::move(*parsed));
    }
    Entry Top() const { return document_->Top(); }
    template <class T> T Read(Entry entry) const {
        T value{};
        std::vector<std::string> problems;
        if (entry) entry.Read(memberType<T>, &value, problems);
        if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
        return value;
    }

    const std::string file;

private:
    std::unique_ptr<std::string> text_;
    std::unique_ptr<JsonText> document_;
};

Entry Find(Entry entry, std::initializer_list<std::string_view> names) {
    for (const std::string_view name : names) {
        if (!entry || entry.Is() != JsonText::Node::Table) return {};
        entry = entry.Find(name);
    }
    return entry;
}
std::string IconTextOf(Entry entry) { return entry ? entry.Text() : std::string(); }

Vector3 VectorOf(Entry entry, Vector3 usual) {
    if (!entry) return usual;
    if (entry.Is() != JsonText::Node::List) {
        const auto number = float(entry.Number());
        return usual == Vector3() ? Vector3{0, 0, number} : usual * number;
    }
    std::vector<float> numbers;
    entry.Each([&](const std::string&, Entry one) { numbers.push_back(float(one.Number())); });
    numbers.resize(3, usual.z);
    return {numbers[0], numbers[1], numbers[2]};
}

// ---------------------------------------------------------------- drawing
using ColourTable = std::map<std::string, Colour>;
struct ShapesOfIcon {
    std::string file;
    ColourTable colours;
    Matrix place;
    std::vector<std::string> onlyParts = {};  // of what others are seen on
};

// Nobody counts the triangles of a picture.
IconThing MakeThing(const ShapesOfIcon& shapes) {
    constexpr float finest = 0.15f;
    ShapeSource source = ReadShapes(shapes.file);
    for (SourcePart& part : source.parts) part.error = std::min(part.error, finest);
    IconThing thing{MakeMesh(source), shapes.colours, shapes.place, shapes.onlyParts.empty()};
    if (!thing.isMeant)
        std::erase_if(thing.mesh.parts, [&](const MeshPart& part) {
            return !std::ranges::count(shapes.onlyParts, part.name);
        });
    return thing;
}

PlannedIcon PlanIcon(std::string id, const std::string& sheet, std::vector<ShapesOfIcon> shapes) {
    PlannedIcon icon{std::move(id), {sheet}};
    for (const ShapesOfIcon& one : shapes) {
        if (!FileSystem::FileExists(one.file))
            throw std::runtime_error(Format("{0}: there is no shape file {1}", sheet, one.file));
        for (std::string& read : ReadShapes(one.file).read)
            icon.file.others.push_back(std::move(read));
    }
    icon.file.make = [shapes = std::move(shapes)](const std::string&) {
        std::vector<IconThing> things;
        for (const ShapesOfIcon& one : shapes) things.push_back(MakeThing(one));
        return WritePng(DrawIcon(things));
    };
    return icon;
}

std::string ShapeFile(const std::string& sources, const std::string& name) {
    return sources + "/shapes/" + name + ".txt";
}

std::vector<std::string> TemplatesIn(const std::string& folder) {
    std::vector<std::string> files = FileSystem::EnumerateFiles(
        folder, "*.json", FileSystem::PathMode::FullPath, FileSystem::SearchOption::AllDirectories);
    std::ranges::sort(files);
    return files;
}

// ---------------------------------------------------------------- furniture
void FindModels(const TemplateText& text, Entry node, const Matrix& parent,
                const std::string& sources, std::vector<ShapesOfIcon>& models) {
    const Matrix place = parent * Matrix::From(VectorOf(Find(node, {"position"}), {}),
                                               Turn::FromAngles(VectorOf(Find(node, {"turn"}), {})),
                                               VectorOf(Find(node, {"scale"}), {1, 1, 1}));
    if (const Entry shapes = Find(node, {"Model", "shapes"}))
        for (const std::string& name : text.Read<std::vector<std::string>>(shapes)) {
            // Of several pots in a row one is enough.
            if (std::ranges::count(models, ShapeFile(sources, name), &ShapesOfIcon::file)) continue;
            models.push_back({ShapeFile(sources, name),
                              text.Read<ColourTable>(Find(node, {"Model", "colours"})), place});
        }
    for (const char* const below : {"children", "change"})
        if (const Entry nodes = Find(node, {below}))
            nodes.Each([&](const std::string&, Entry one) {
                FindModels(text, one, place, sources, models);
            });
}

// Calls for each variation of each prop in a place.
template <class F> void EachVariation(Entry node, const F& call) {
    if (const Entry prop = Find(node, {"PropVisualizer", "prop"}))
        if (const Entry variations = Find(prop, {"variations"}))
            variations.Each([&](const std::string&, Entry variation) {
                call(IconTextOf(Find(prop, {"id"})) + IconTextOf(Find(variation, {"id"})),
                     IconTextOf(Find(variation, {"template", "guid"})));
            });
    if (const Entry children = Find(node, {"children"}))
        children.Each([&](const std::string&, Entry child) { EachVariation(child, call); });
}

std::vector<PlannedIcon> PlanFurniture(const std::string& sources) {
    std::map<std::string, std::string> templates;
    for (const std::string& file : TemplatesIn(sources + "/Props"))
        templates[std::filesystem::path(file).stem()] = file;
    std::vector<PlannedIcon> icons;
    for (const std::string& place : TemplatesIn(sources + "/Locations")) {
        const TemplateText text(place);
        EachVariation(text.Top(), [&](const std::string& id, const std::string& name) {
            if (std::ranges::count(icons, id, &PlannedIcon::id)) return;
            if (!templates.contains(name))
                throw std::runtime_error(
                    Format("{0}: there is no furniture \"{1}\" in Props", place, name));
            const TemplateText thing(templates[name]);
            std::vector<ShapesOfIcon> models;
            FindModels(thing, thing.Top(), {}, sources, models);
            if (models.empty()) return;  // dust or light, which nobody chooses
            icons.push_back(PlanIcon(id, thing.file, std::move(models)));
        });
    }
    return icons;
}

// ---------------------------------------------------------------- people
const Colour linen = Colour::FromHex(0xF3E3C6);  // of the figure below

// The category with which the cloth of these clothes changes; empty: it is always the same.
std::string FabricCategoryOf(Entry clothes, const std::string& sources) {
    if (const Entry own = Find(clothes, {"FabricVisualizer", "category"})) return IconTextOf(own);
    const std::string like = IconTextOf(Find(clothes, {"like"}));
    if (like.empty()) return {};
    const TemplateText text(sources + "/" + like + ".json");
    return FabricCategoryOf(text.Top(), sources);
}

// Clothes are shown on a plain figure, whatever else their owner wears.
std::vector<PlannedIcon> PlanClothes(const std::string& sources) {
    const Matrix front = Matrix::From({}, Turn::FromAngles({0, 180, 0}));
    std::vector<PlannedIcon> icons;
    for (const std::string& file : TemplatesIn(sources + "/Characters")) {
        const TemplateText text(file);
        const Entry sheet = Find(text.Top(), {"CharacterCustomizationConfiguration"});
        const Entry looks = Find(sheet, {"customizations"}), parts = Find(text.Top(), {"children"});
        if (!looks || !parts) continue;
        looks.Each([&](const std::string&, Entry look) {
            const std::string category = IconTextOf(Find(look, {"category"}));
            const auto elements = text.Read<std::vector<std::string>>(Find(look, {"elementIds"}));
            std::vector<ShapesOfIcon> shapes;
            bool hasFabrics = false;
            parts.Each([&](const std::string&, Entry part) {
                const std::string name = IconTextOf(Find(part, {"ModelPart", "shapes"}));
                const std::string id = IconTextOf(Find(part, {"VisibilityToggle", "id"}));
                if (name.empty() || !std::ranges::count(elements, id)) return;
                auto colours = text.Read<ColourTable>(Find(text.Top(), {"colours"}));
                for (const auto& [slot, colour] :
                     text.Read<ColourTable>(Find(part, {"ModelPart", "colours"})))
                    colours[slot] = colour;
                colours["skin"] = linen;
                shapes.push_back({ShapeFile(sources, name), std::move(colours), front});
                hasFabrics |= FabricCategoryOf(part, sources) == category;
            });
            if (shapes.empty()) return;
            shapes.push_back({ShapeFile(sources, "people/body"),
                              {{"skin", linen}},
                              front,
                              {category == "Hair" || category == "Glasses" ? "head" : "arms"}});
            PlannedIcon icon = PlanIcon(IconTextOf(Find(sheet, {"characterGuid"})) + category +
                                            IconTextOf(Find(look, {"id"})),
                                        file, std::move(shapes));
            if (hasFabrics) icon.defaultFabricId = icon.id + "_default";
            icons.push_back(std::move(icon));
        });
    }
    return icons;
}

// ---------------------------------------------------------------- items
template <class F> void EachItem(const TemplateText& database, const F& call) {
    if (const Entry items = Find(database.Top(), {"items"}))
        items.Each(
            [&](const std::string&, Entry item) { call(IconTextOf(Find(item, {"id"})), item); });
}

// Glasses are seen on a head.
std::vector<PlannedIcon> PlanAccessories(const std::string& sources) {
    const Matrix front = Matrix::From({}, Turn::FromAngles({0, 180, 0}));
    const Matrix neck = front * Matrix::From({0, 1.03f, 0.01f}, {});
    std::vector<PlannedIcon> icons;
    const TemplateText database(sources + "/Accessories/AccessoryDatabase.json");
    EachItem(database, [&](const std::string& id, Entry item) {
        const std::string file = Format("{0}/Attachments/{1}/{1}.json", sources, id);
        if (!FileSystem::FileExists(file))
            throw std::runtime_error(
                Format("{0}, line {1}: there is no {2}", database.file, item.Line(), file));
        const TemplateText thing(file);
        const bool isOnHead = IconTextOf(Find(item, {"category"})) == "Glasses";
        std::vector<ShapesOfIcon> models;
        FindModels(thing, thing.Top(), {}, sources, models);
        for (ShapesOfIcon& model : models) model.place = isOnHead ? neck : front;
        if (isOnHead)
            models.push_back(
                {ShapeFile(sources, "people/body"), {{"skin", linen}}, front, {"head"}});
        icons.push_back(PlanIcon(id, thing.file, std::move(models)));
    });
    return icons;
}

// All on the same head, so that only the colour differs.
std::vector<PlannedIcon> PlanHairColours(const std::string& sources) {
    const Matrix front = Matrix::From({}, Turn::FromAngles({0, 180, 0}));
    std::vector<PlannedIcon> icons;
    const TemplateText database(sources + "/HairColours/HairColourDatabase.json");
    EachItem(database, [&](const std::string& id, Entry item) {
        icons.push_back(
            PlanIcon(id, database.file,
                     {{ShapeFile(sources, "people/hair-bob"),
                       {{"hair", database.Read<Colour>(Find(item, {"baseColor"}))}},
                       front},
                      {ShapeFile(sources, "people/body"), {{"skin", linen}}, front, {"head"}}}));
    });
    return icons;
}
}  // namespace

std::vector<PlannedIcon> PlanIcons(const std::string& sources, const std::string& list) {
    const TemplateText text(list);
    switch (text.Read<IconList>(text.Top()).of) {
        case IconsOf::People: return PlanClothes(sources);
        case IconsOf::Accessories: return PlanAccessories(sources);
        case IconsOf::HairColours: return PlanHairColours(sources);
        default: return PlanFurniture(sources);
    }
}
