/*
 * Plans the icons for furniture, clothes, accessories and hair colours. A list file says which
 * kind is wanted; the planner for it goes through JSON templates, collects the shapes, colours and
 * transforms of each icon and hands them to PlanIcon. While planning, shape files are read only to
 * learn their sources, and a missing one throws at once. The meshes are made and drawn later, when
 * an icon's convert function is called, so that function owns the list of shapes it needs.
 */
#include "icons.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "template_text.h"
#include "tools/shapes/icon.h"
#include "tools/shapes/mesh_maker.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

namespace {
NAMED_ENUM(IconKind, Furniture, People, Accessories, HairColours)
struct IconList {
    IconKind of = IconKind::Furniture;
    void Members(MemberList& m) { m("of", of); }
};

using Entry = JsonText::Entry;

// ---------------------------------------------------------------- drawing
using ColourTable = std::map<std::string, Colour>;
struct IconShape {
    std::string file;
    ColourTable colours;
    Matrix transform;
    // If set, only these parts are drawn, to show the other shapes on them.
    std::vector<std::string> onlyParts = {};
    // A height. The default is far below any shape, so nothing may be cut off; MakeArms passes
    // 1e9, which is above everything, so all of the arms may be.
    float mayBeCutOffBelow = -1e9f;
};

// Uses finer triangles than the game, because an icon is only drawn once.
IconThing MakeThing(const IconShape& shapes) {
    constexpr float finest = 0.15f;
    ShapeSource source = ReadShapes(shapes.file);
    // Only ever refines: an error of 0.5 becomes 0.15, while 0.05 stays.
    for (SourcePart& part : source.parts) part.error = std::min(part.error, finest);
    IconThing thing{MakeMesh(source), shapes.colours, shapes.transform, shapes.mayBeCutOffBelow};
    if (!shapes.onlyParts.empty())
        std::erase_if(thing.mesh.parts, [&](const MeshPart& part) {
            return !std::ranges::count(shapes.onlyParts, part.name);
        });
    return thing;
}

// The sheet is the icon's first source and is named in errors. The files that ReadShapes reports
// as read are added as further sources.
PlannedIcon PlanIcon(std::string id, const std::string& sheet, std::vector<IconShape> shapes) {
    PlannedIcon icon{std::move(id), {sheet}};
    for (const IconShape& one : shapes) {
        if (!FileSystem::FileExists(one.file))
            throw std::runtime_error(Format("{0}: there is no shape file {1}", sheet, one.file));
        for (std::string& read : ReadShapes(one.file).read)
            icon.file.otherSources.push_back(std::move(read));
    }
    // Runs after this function has returned, so it takes the shapes with it; they are moved only
    // here, after the loop above has used them. Its argument is ignored, because MakeThing reads
    // the shape files by their own paths.
    icon.file.convert = [shapes = std::move(shapes)](const std::string&) {
        std::vector<IconThing> things;
        for (const IconShape& one : shapes) things.push_back(MakeThing(one));
        return WritePng(DrawIcon(things));
    };
    return icon;
}

std::vector<std::string> TemplatesIn(const std::string& folder) {
    std::vector<std::string> files = FileSystem::EnumerateFiles(
        folder, "*.json", FileSystem::PathMode::FullPath, FileSystem::SearchOption::AllDirectories);
    // A fixed order matters where names repeat: PlanFurniture keeps the first icon with an id, but
    // the last template with a file name.
    std::ranges::sort(files);
    return files;
}

// ---------------------------------------------------------------- furniture
void FindModels(const TemplateText& text, const std::string& sources,
                std::vector<IconShape>& models) {
    EachNode(text.Top(), {}, [&](Entry node, const Matrix& place, const std::string&) {
        for (const std::string& name :
             text.Read<std::vector<std::string>>(FindEntry(node, {"Model", "shapes"}))) {
            // If a model is there several times, such as pots in a row, one is enough.
            if (std::ranges::count(models, ShapeFile(sources, name), &IconShape::file)) continue;
            // Repeated models are recognised by their file alone, so the colours and place of the
            // first one count.
            models.push_back({ShapeFile(sources, name),
                              text.Read<ColourTable>(FindEntry(node, {"Model", "colours"})),
                              place});
        }
    });
}

// Calls the function for each variation of each prop in a place.
template <class F> void EachVariation(Entry node, const F& call) {
    if (const Entry prop = FindEntry(node, {"PropVisualizer", "prop"}))
        if (const Entry variations = FindEntry(prop, {"variations"}))
            variations.Each([&](const std::string&, Entry variation) {
                // The ids are joined without a separator: prop "lamp" and variation "2" give
                // "lamp2". The second argument is the name by which PlanFurniture finds the
                // template.
                call(EntryText(FindEntry(prop, {"id"})) + EntryText(FindEntry(variation, {"id"})),
                     EntryText(FindEntry(variation, {"template", "guid"})));
            });
    if (const Entry children = FindEntry(node, {"children"}))
        children.Each([&](const std::string&, Entry child) { EachVariation(child, call); });
}

std::vector<PlannedIcon> PlanFurniture(const std::string& sources) {
    std::map<std::string, std::string> templates;
    // Subfolders don't count in the name: Props/chairs/stool.json is found as "stool".
    for (const std::string& file : TemplatesIn(sources + "/Props"))
        templates[std::filesystem::path(file).stem()] = file;
    std::vector<PlannedIcon> icons;
    for (const std::string& place : TemplatesIn(sources + "/Locations")) {
        const TemplateText text(place);
        EachVariation(text.Top(), [&](const std::string& id, const std::string& name) {
            // A variation that stands in several places gets one icon. The return only skips this
            // variation, not the rest of the place.
            if (std::ranges::count(icons, id, &PlannedIcon::id)) return;
            // Checked first, because operator[] below would add an empty path for an unknown name.
            if (!templates.contains(name))
                throw std::runtime_error(
                    Format("{0}: there is no furniture \"{1}\" in Props", place, name));
            const TemplateText thing(templates[name]);
            std::vector<IconShape> models;
            FindModels(thing, sources, models);
            if (models.empty()) return;  // dust or light, which nobody chooses
            icons.push_back(PlanIcon(id, thing.file, std::move(models)));
        });
    }
    return icons;
}

// ---------------------------------------------------------------- people
const Colour linen = Colour::FromHex(0xF3E3C6);  // the colour of the figure that wears the clothes

// Must match the bone "head" in content/shapes/people/bones.txt, which wears the glasses; otherwise
// they float beside the face.
const Vector3 topOfNeck{0, 1.03f, 0.01f};

// Hair and glasses are shown on a whole head, but its neck may be cut off.
IconShape MakeHead(const std::string& sources, const Matrix& front) {
    // Of the whole body only the head is kept, and what lies below 1.03, the height of topOfNeck,
    // may be cut off.
    return {ShapeFile(sources, "people/body"), {{"skin", linen}}, front, {"head"}, topOfNeck.y};
}

// Clothes are shown with arms, as far as these fit into the picture.
IconShape MakeArms(const std::string& sources, const Matrix& front) {
    return {ShapeFile(sources, "people/body"), {{"skin", linen}}, front, {"arms"}, 1e9f};
}

// The category whose fabric these clothes have. Empty if it can't be chosen.
std::string FabricCategoryOf(Entry clothes, const std::string& sources) {
    // A category of its own wins; otherwise the templates named by "like" are followed until one
    // has a category or names no other. This chain must end, so templates must not be like each
    // other in a circle.
    if (const Entry own = FindEntry(clothes, {"FabricVisualizer", "category"}))
        return EntryText(own);
    const std::string like = EntryText(FindEntry(clothes, {"like"}));
    if (like.empty()) return {};
    const TemplateText text(sources + "/" + like + ".json");
    return FabricCategoryOf(text.Top(), sources);
}

// Clothes are shown on a plain figure, without anything else that the person wears.
std::vector<PlannedIcon> PlanClothes(const std::string& sources) {
    const Matrix front = Matrix::From({}, Quaternion::FromAngles({0, 180, 0}));
    std::vector<PlannedIcon> icons;
    for (const std::string& file : TemplatesIn(sources + "/Characters")) {
        const TemplateText text(file);
        const Entry sheet = FindEntry(text.Top(), {"CharacterCustomizationConfiguration"});
        const Entry looks = FindEntry(sheet, {"customizations"}),
                    parts = FindEntry(text.Top(), {"children"});
        if (!looks || !parts) continue;
        looks.Each([&](const std::string&, Entry look) {
            const std::string category = EntryText(FindEntry(look, {"category"}));
            const auto elements =
                text.Read<std::vector<std::string>>(FindEntry(look, {"elementIds"}));
            std::vector<IconShape> shapes;
            bool hasFabrics = false;
            parts.Each([&](const std::string&, Entry part) {
                const std::string name = EntryText(FindEntry(part, {"ModelPart", "shapes"}));
                const std::string id = EntryText(FindEntry(part, {"VisibilityToggle", "id"}));
                // A look names its parts by the ids of their toggles; parts that it doesn't name
                // are left out.
                if (name.empty() || !std::ranges::count(elements, id)) return;
                // Colours are laid over each other: those of the whole template, then those of the
                // part, and the plain skin last, so that neither can change it.
                auto colours = text.Read<ColourTable>(FindEntry(text.Top(), {"colours"}));
                for (const auto& [slot, colour] :
                     text.Read<ColourTable>(FindEntry(part, {"ModelPart", "colours"})))
                    colours[slot] = colour;
                colours["skin"] = linen;
                shapes.push_back({ShapeFile(sources, name), std::move(colours), front});
                // One part whose fabric category is that of the look is enough; fabrics of another
                // category don't count.
                hasFabrics |= FabricCategoryOf(part, sources) == category;
            });
            // Must come before the figure is added, or a look without any shapes would get an icon
            // of a bare head or arms.
            if (shapes.empty()) return;
            shapes.push_back(category == "Hair" || category == "Glasses"
                                 ? MakeHead(sources, front)
                                 : MakeArms(sources, front));
            // The id joins person, category and look without separators: "p1", "Hair" and "2" give
            // "p1Hair2", and the default fabric is then "p1Hair2_default".
            PlannedIcon icon = PlanIcon(EntryText(FindEntry(sheet, {"characterGuid"})) + category +
                                            EntryText(FindEntry(look, {"id"})),
                                        file, std::move(shapes));
            if (hasFabrics) icon.defaultFabricId = icon.id + "_default";
            icons.push_back(std::move(icon));
        });
    }
    return icons;
}

// ---------------------------------------------------------------- items
template <class F> void EachItem(const TemplateText& database, const F& call) {
    if (const Entry items = FindEntry(database.Top(), {"items"}))
        items.Each([&](const std::string&, Entry item) {
            call(EntryText(FindEntry(item, {"id"})), item);
        });
}

// Glasses are shown on a head.
std::vector<PlannedIcon> PlanAccessories(const std::string& sources) {
    const Matrix front = Matrix::From({}, Quaternion::FromAngles({0, 180, 0}));
    // Glasses have a shape of their own and must be moved to the neck, while the head is taken
    // from the whole body and needs only the turn.
    const Matrix neck = front * Matrix::From(topOfNeck, {});
    std::vector<PlannedIcon> icons;
    const TemplateText database(sources + "/Accessories/AccessoryDatabase.json");
    EachItem(database, [&](const std::string& id, Entry item) {
        // An accessory with the id "cap" is expected in Attachments/cap/cap.json.
        const std::string file = Format("{0}/Attachments/{1}/{1}.json", sources, id);
        if (!FileSystem::FileExists(file))
            throw std::runtime_error(
                Format("{0}, line {1}: there is no {2}", database.file, item.Line(), file));
        const TemplateText thing(file);
        const bool isOnHead = EntryText(FindEntry(item, {"category"})) == "Glasses";
        std::vector<IconShape> models;
        FindModels(thing, sources, models);
        // Replaces the places that FindModels took from the template. The head is added after this
        // loop, since it must keep the plain turn.
        for (IconShape& model : models) model.transform = isOnHead ? neck : front;
        if (isOnHead) models.push_back(MakeHead(sources, front));
        icons.push_back(PlanIcon(id, thing.file, std::move(models)));
    });
    return icons;
}

// All are shown on the same head, so that only the colour differs.
std::vector<PlannedIcon> PlanHairColours(const std::string& sources) {
    const Matrix front = Matrix::From({}, Quaternion::FromAngles({0, 180, 0}));
    std::vector<PlannedIcon> icons;
    const TemplateText database(sources + "/HairColours/HairColourDatabase.json");
    EachItem(database, [&](const std::string& id, Entry item) {
        // Each icon has the database itself as its sheet, and differs from the others only in its
        // id and the colour of the slot "hair".
        icons.push_back(
            PlanIcon(id, database.file,
                     {{ShapeFile(sources, "people/hair-bob"),
                       {{"hair", database.Read<Colour>(FindEntry(item, {"baseColor"}))}},
                       front},
                      MakeHead(sources, front)}));
    });
    return icons;
}
}  // namespace

std::vector<PlannedIcon> PlanIcons(const std::string& sources, const std::string& list) {
    const TemplateText text(list);
    switch (text.Read<IconList>(text.Top()).of) {
        case IconKind::People: return PlanClothes(sources);
        case IconKind::Accessories: return PlanAccessories(sources);
        case IconKind::HairColours: return PlanHairColours(sources);
        // Also takes any kind that is added to IconKind without a case of its own here.
        default: return PlanFurniture(sources);
    }
}
