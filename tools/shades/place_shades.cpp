/*
 * Turns a place's template into a plan of surfaces that receive shade and shapes and lamps that
 * affect them, then renders that plan into a table and one picture sheet. PlanShades runs first
 * and registers two output files whose contents are computed later, on request, from one shared
 * ShadeFiles. The plan keeps the place's own things apart from those of each furniture variation,
 * so that each variation's shade becomes separate pieces that can be chosen by id. Surfaces are
 * referred to by their index in the plan, so the order of that list must not change between
 * planning and painting.
 */
#include "place_shades.h"

#include "engine/images/bitmap.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "shade_maker.h"
#include "story/rendering/light/ShadePixels.h"
#include "story/rendering/light/ShadeTable.h"
#include "tools/archives/parallel.h"
#include "tools/archives/template_text.h"
#include "tools/shapes/mesh_maker.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace {
using Entry = JsonText::Entry;
constexpr float pixelsPerMetre = 30;
// With a border on both sides, a piece is at most 256 pixels wide, so it always fits into an empty
// row of the sheet.
constexpr int largestSide = 254;  // without the border of one pixel
constexpr int widthOfSheet = 1024;
constexpr float worthSeeing = 1 / 100.0f;

struct PlacedShape {
    std::string file;
    Matrix transform;
};

// What is in a place, or in a variation of its furniture.
struct Things {
    std::vector<PlacedShape> shapes;
    std::vector<Lamp> lamps;
};

struct Surface {
    std::string path;
    FlatSurface flat;
};

struct PlannedPlace {
    std::vector<Surface> surfaces;
    Things own;
    // The key is the prop's id followed directly by the variation's id. AllPictures and Paint both
    // walk this map in key order, and that is what matches a picture to its variation.
    std::map<std::string, Things> looks;
};

void AddShapes(const TemplateText& text, Entry node, const Matrix& place,
               const std::string& sources, Things& things) {
    for (const std::string& name :
         text.Read<std::vector<std::string>>(FindEntry(node, {"Model", "shapes"})))
        things.shapes.push_back({ShapeFile(sources, name), place});
}

float NumberOf(Entry entry, float usual) { return entry ? float(entry.Number()) : usual; }

// A lamp's glow determines how far and how brightly it shines. Variations can change the glow of
// the template that they are based on.
void AddLamps(const TemplateText& look, const TemplateText& like, const Matrix& place,
              Things& things) {
    // The walk goes over the nodes of the base template, because the variation itself only lists
    // what it changes, under the path of the node concerned.
    EachNode(like.Top(), place, [&](Entry node, const Matrix&, const std::string& path) {
        if (!FindEntry(node, {"LightmappedEmissiveObject"})) return;
        const Entry changed = FindEntry(look.Top(), {"change", path});
        const Entry own = FindEntry(changed, {"Sprite"}), usual = FindEntry(node, {"Sprite"});
        // Each property is looked up on its own, so a variation that changes only the tint still
        // gets the width of the base template.
        const auto sprite = [&](std::string_view name) {
            const Entry entry = FindEntry(own, {name});
            return entry ? entry : FindEntry(usual, {name});
        };
        // A changed position replaces the node's whole transform here, not just a part of it.
        const Matrix at =
            place * TransformOfNode(FindEntry(changed, {"position"}) ? changed : node);
        const Colour tint = look.Read<Colour>(sprite("tint"));
        // For example, a sprite that is 4 wide with a tint alpha of 0.5 gives a reach of 3 and a
        // strength of 1.6. A missing width counts as 1.
        things.lamps.push_back({at.origin, NumberOf(sprite("width"), 1) * 0.75f, tint.a * 3.2f});
    });
}

// Adds the shapes in a file, and in the files of the same folder that it or its children are based
// on. Shapes from other folders move without their shade, so they have none: the lantern posts on
// the quay.
void AddAllShapes(const std::string& sources, const std::string& file, const Matrix& place,
                  Things& things, std::vector<std::string>& read,
                  std::vector<std::string> above = {}) {
    if (Contains(above, file)) return;  // a circle, which is reported elsewhere
    // The chain is passed by value, so it holds only the files on the way down to this one. A file
    // may therefore be added again on another branch, with another transform, and only a file that
    // leads back to itself is stopped.
    above.push_back(file);
    read.push_back(file);
    const TemplateText text(file);
    const std::string folder = std::filesystem::path(file).parent_path();
    EachNode(text.Top(), place, [&](Entry node, const Matrix& at, const std::string&) {
        AddShapes(text, node, at, sources, things);
        const std::string like = EntryText(FindEntry(node, {"like"}));
        // The base is looked up beside the current file, not from the root of the sources. That is
        // how bases in other folders are left out.
        const std::string base = folder + "/" + like + ".json";
        if (!like.empty() && FileSystem::FileExists(base))
            AddAllShapes(sources, base, at, things, read, above);
    });
}

Things ReadThings(const std::string& sources, const std::string& file, const Matrix& place,
                  std::vector<std::string>& read) {
    Things things;
    AddAllShapes(sources, file, place, things, read);
    // Lamps come only from the base that the top node names, and that name is resolved from the
    // root of the sources, unlike the bases in AddAllShapes.
    const TemplateText look(file);
    const std::string like = EntryText(FindEntry(look.Top(), {"like"}));
    if (!like.empty() && FileSystem::FileExists(sources + "/" + like + ".json"))
        AddLamps(look, TemplateText(sources + "/" + like + ".json"), place, things);
    return things;
}

Surface SurfaceOf(const TemplateText& text, Entry node, const Matrix& place, std::string path) {
    Entry sprite = FindEntry(node, {"Sprite"});
    if (!sprite) sprite = FindEntry(node, {"Wallpaper"});
    const Vector2 size{NumberOf(FindEntry(sprite, {"width"}), 0),
                       NumberOf(FindEntry(sprite, {"height"}), 0)};
    // This has to come before the scale is computed, which divides by the larger side.
    if (size.x <= 0 || size.y <= 0)
        throw std::runtime_error(
            Format("{0}, line {1}: a LightmappedReceiver needs a Sprite with width and height",
                   text.file, node.Line()));
    // A surface of 4 by 3 metres keeps the full 30 pixels per metre and gets 120 by 90 pixels. One
    // of 10 by 5 metres is limited to 25.4 pixels per metre and gets 254 by 127.
    const float scale = std::min(pixelsPerMetre, float(largestSide) / std::max(size.x, size.y));
    return {std::move(path),
            {place, size, int(std::lround(size.x * scale)), int(std::lround(size.y * scale))}};
}

std::map<std::string, std::string> FurnitureIn(const std::string& sources) {
    std::map<std::string, std::string> files;
    // Files are keyed by name without folder or extension, which is what the guid of a variation's
    // template is compared with in PlanPlace. If two folders hold the same name, the one
    // enumerated last is kept.
    for (const std::string& file :
         FileSystem::EnumerateFiles(sources + "/Props", "*.json", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::AllDirectories))
        files[std::filesystem::path(file).stem()] = file;
    return files;
}

PlannedPlace PlanPlace(const std::string& sources, const TemplateText& text,
                       std::vector<std::string>& read) {
    const auto furniture = FurnitureIn(sources);
    PlannedPlace plan;
    EachNode(text.Top(), {}, [&](Entry node, const Matrix& place, const std::string& path) {
        if (FindEntry(node, {"LightmappedReceiver"}))
            plan.surfaces.push_back(SurfaceOf(text, node, place, path));
        // Shapes of every node in the place's template count as its own, including those of nodes
        // that also have variations. They darken the surfaces whichever variation is shown.
        AddShapes(text, node, place, sources, plan.own);
        const Entry prop = FindEntry(node, {"PropVisualizer", "prop"});
        const Entry variations = FindEntry(prop, {"variations"});
        if (!variations) return;
        variations.Each([&](const std::string&, Entry variation) {
            const auto file = furniture.find(EntryText(FindEntry(variation, {"template", "guid"})));
            if (file == furniture.end()) return;  // reported elsewhere
            // The furniture is placed with the transform of the node that holds the prop, so its
            // shade falls where it stands. A repeated pair of ids replaces the earlier entry.
            plan.looks[EntryText(FindEntry(prop, {"id"})) +
                       EntryText(FindEntry(variation, {"id"}))] =
                ReadThings(sources, file->second, place, read);
        });
    });
    return plan;
}

// ---------------------------------------------------------------- making
class ShadePainter {
public:
    explicit ShadePainter(const PlannedPlace& plan) : plan_(plan) {}

    // The pictures are consumed strictly in the order in which AllPictures made them, so a picture
    // must be taken for each surface even if Add then finds nothing to keep.
    std::pair<std::string, std::string> Paint() {
        const std::vector<Bitmap> pictures = AllPictures();
        auto picture = pictures.begin();
        // The place's own shade is stored whole, so that every surface has a complete picture to
        // start from. A picture with at least one pixel then always yields a piece, which is why
        // the result is used directly.
        for (int i = 0; i < int(plan_.surfaces.size()); ++i)
            table_.surfaces.push_back(
                {plan_.surfaces[std::size_t(i)].path, *Add(i, *picture++, true)});
        for (const auto& [id, things] : plan_.looks) {
            // This creates the entry even if no piece follows, so a variation without visible
            // shade is still listed, with no pieces.
            auto& pieces = table_.looks[id];
            for (int i = 0; i < int(plan_.surfaces.size()); ++i)
                if (const auto piece = Add(i, *picture++, false)) {
                    pieces.push_back(*piece);
                    pieces.back().isLight = !things.lamps.empty();
                }
        }
        // PlaceOnSheet only lengthens the pixels by whole rows, so the height follows from their
        // number. It must be set after the last Add and before the sheet is encoded.
        sheet_.height = int(sheet_.pixels.size()) / widthOfSheet;
        return {JsonSerializer::Encode(table_), WritePng(sheet_)};
    }

private:
    // First the place's own things on each surface, then each variation on each surface.
    std::vector<Bitmap> AllPictures() {
        std::vector<const Things*> all{&plan_.own};
        for (const auto& [id, things] : plan_.looks) all.push_back(&things);
        // All meshes are read before the parallel part starts. After that, the workers only look
        // things up in triangles_, which needs no lock as long as nothing is inserted.
        for (const Things* const things : all)
            for (const PlacedShape& shape : things->shapes) ReadTriangles(shape.file);
        const std::size_t surfaces = plan_.surfaces.size();
        std::vector<Bitmap> pictures(all.size() * surfaces);
        // One index stands for both a set of things and a surface. With 3 surfaces, picture 7 is
        // surface 1 with the things at index 2, the second variation. Each worker writes only to
        // its own element.
        RunInParallel(pictures.size(), [&](std::size_t i) {
            pictures[i] = PictureOf(plan_.surfaces[i % surfaces].flat, *all[i / surfaces]);
        });
        return pictures;
    }

    void ReadTriangles(const std::string& file) {
        // A shape that is used many times is converted once. What is stored is in the shape's own
        // space, and PictureOf applies the transform of each use.
        const auto [known, isNew] = triangles_.try_emplace(file);
        if (!isNew) return;
        for (const MeshPart& part : MakeMesh(ReadShapes(file)).parts)
            for (const std::uint16_t corner :
                 part.lowDetailTriangles.empty() ? part.triangles : part.lowDetailTriangles)
                known->second.push_back(part.points[corner].position);
    }

    Bitmap PictureOf(const FlatSurface& flat, const Things& things) const {
        std::vector<Vector3> triangles;
        for (const PlacedShape& shape : things.shapes)
            for (const Vector3 corner : triangles_.at(shape.file))
                triangles.push_back(shape.transform(corner));
        const std::vector<float> left = RemainingLight(flat, triangles);
        std::vector<float> added(left.size());
        // The light of several lamps adds up, while the shapes are handled together in one call,
        // because overlapping shapes must not darken a pixel twice.
        for (const Lamp& lamp : things.lamps)
            std::ranges::transform(added, LampLight(flat, lamp), added.begin(), std::plus());
        Bitmap picture(flat.width, flat.height);
        for (std::size_t i = 0; i < left.size(); ++i)
            picture.pixels[i] = ShadePixels::Pack(left[i], added[i]);
        return picture;
    }

    // Adds the visible part of a picture to the sheet, with an empty pixel around it, or all of it
    // if whole is set. Not set if nothing is visible.
    std::optional<ShadeTable::Piece> Add(int surface, const Bitmap& picture, bool whole) {
        // The bounds start inside out, and right and bottom are exclusive. If no pixel is seen,
        // left stays at the width and right at 0, which the check below recognises.
        int left = picture.width, top = picture.height, right = 0, bottom = 0;
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) {
                if (!whole && !IsSeen(picture.At(x, y))) continue;
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
        if (left >= right) return {};
        const int border = whole ? 0 : 1;
        ShadeTable::Piece piece{surface, 0, 0, right - left + 2 * border,
                                bottom - top + 2 * border};
        // The position and size are stored as shares of the surface, border included, so they may
        // start below 0. In a picture 100 pixels wide with columns 0 to 19 visible, the piece is
        // 22 wide, left is -0.01 and across is 0.22.
        piece.left = float(left - border) / float(picture.width);
        piece.top = float(top - border) / float(picture.height);
        piece.across = float(piece.width) / float(picture.width);
        piece.down = float(piece.height) / float(picture.height);
        // This sets x and y and makes the sheet large enough, so it must come before the copying.
        // The border isn't copied; it keeps the empty value that the new rows are filled with.
        PlaceOnSheet(piece);
        for (int y = top; y < bottom; ++y)
            for (int x = left; x < right; ++x)
                sheet_.At(piece.x + border + x - left, piece.y + border + y - top) =
                    picture.At(x, y);
        return piece;
    }

    static bool IsSeen(std::uint32_t pixel) {
        // The second-lowest byte holds the remaining light and the lowest one the added light. A
        // remaining light of 252 is seen and 253 is not; an added light of 3 is seen and 2 is not.
        const float left = float(pixel >> 8 & 255) / 255, added = float(pixel & 255) / 255;
        return left < 1 - worthSeeing || added > worthSeeing;
    }

    // Fills the sheet in rows, from left to right.
    void PlaceOnSheet(ShadeTable::Piece& piece) {
        // With 900 pixels used, a piece of 130 would end at 1030, so it starts a new row below the
        // tallest piece of the current one.
        if (nextX_ + piece.width > widthOfSheet) {
            rowY_ += rowHeight_;
            nextX_ = rowHeight_ = 0;
        }
        piece.x = nextX_;
        piece.y = rowY_;
        nextX_ += piece.width;
        rowHeight_ = std::max(rowHeight_, piece.height);
        // Because the width is fixed, adding rows at the end leaves the pieces that are already
        // there in place.
        const auto needed = std::size_t(rowY_ + rowHeight_) * widthOfSheet;
        if (sheet_.pixels.size() < needed) sheet_.pixels.resize(needed, ShadePixels::nothing);
    }

    // Not a copy: the plan must outlive the painter. In ShadeFiles::Make, the painter is gone by
    // the end of the statement.
    const PlannedPlace& plan_;
    std::map<std::string, std::vector<Vector3>> triangles_;
    ShadeTable table_;
    Bitmap sheet_{widthOfSheet, 0};
    int nextX_ = 0, rowY_ = 0, rowHeight_ = 0;
};

// Both files are made together, when the first one is needed.
struct ShadeFiles {
    PlannedPlace plan;
    std::string table, picture;

    void Make() {
        // An empty table means that nothing has been made yet. The request for the second file
        // finds it filled and returns the stored picture.
        if (table.empty()) std::tie(table, picture) = ShadePainter(plan).Paint();
    }
};
}  // namespace

void PlanShades(const std::string& sources, PlannedArchive& place) {
    const auto file = place.files.find(place.identifier.Id + ".json");
    if (file == place.files.end()) return;
    const std::string source = file->second.source;
    const TemplateText text(source);
    bool isWanted = false;
    EachNode(text.Top(), {}, [&](Entry node, const Matrix&, const std::string&) {
        isWanted |= bool(FindEntry(node, {"PlaceShades"}));
    });
    if (!isWanted) return;

    // Shared by the functions of both files, which keep it alive after this function has returned.
    const auto made = std::make_shared<ShadeFiles>();
    std::vector<std::string> read;
    made->plan = PlanPlace(sources, text, read);
    // All lamps are based on this template. If there's another one, add it here, otherwise places
    // keep the old light of its lamps when it changes.
    read.push_back(sources + "/Scenery/Lamp.json");
    // The files behind each shape are collected now, although the meshes are made later, because
    // the list of files read has to be complete when the outputs are registered.
    const auto readShapes = [&](const Things& things) {
        for (const PlacedShape& shape : things.shapes)
            for (std::string& one : ReadShapes(shape.file).read) read.push_back(std::move(one));
    };
    readShapes(made->plan.own);
    for (const auto& [id, things] : made->plan.looks) readShapes(things);
    // Shapes and templates are often read more than once, and unique only removes neighbours that
    // are equal, so the list is sorted first.
    std::ranges::sort(read);
    read.erase(std::ranges::unique(read).begin(), read.end());
    const auto add = [&](const char* name, std::string ShadeFiles::* part) {
        place.files[name] = {source,
                             [made, part](const std::string&) {
                                 made->Make();
                                 return (*made).*part;
                             },
                             read};
    };
    add("shades.table", &ShadeFiles::table);
    add("shades.png", &ShadeFiles::picture);
}
