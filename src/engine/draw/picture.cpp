#include "picture.h"

#include "draw_list.h"
#include "draw_log.h"
#include "engine/draw/pages/pages.h"
#include "engine/images/atlas_table.h"
#include "foundation/records/json_text.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <filesystem>
#include <fstream>
#include <lz4.h>
#include <map>
#include <set>
#include <sstream>

namespace {
struct PicturePage : PageOwner {
    std::string file;
    std::int64_t start = 0;  // in the file
    AtlasPage form;
};

std::map<std::string, Picture, std::less<>> pictures;
std::deque<PicturePage> picturePages;

std::expected<AtlasTable, std::string> ReadTable(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    if (!file) return std::unexpected(path.string() + " can't be read");
    auto table = JsonSerializer::Decode<AtlasTable>(text.str());
    if (!table) return std::unexpected(path.string() + ": " + table.error());
    return table;
}

void AddAtlas(const AtlasTable& table, std::filesystem::path path) {
    const std::size_t firstPage = picturePages.size();
    std::int64_t start = 0;
    path.replace_extension(".pages");
    for (const AtlasPage& form : table.pages) {
        PicturePage& page = picturePages.emplace_back();
        page.file = path.string();
        page.start = start;
        page.form = form;
        for (const int bytes : form.strips) start += bytes;
    }
    for (const AtlasPicture& known : table.pictures) {
        Picture& picture = pictures[known.name];
        const Margins& outset = known.outset;
        picture = {
            known.name,
            {known.width - outset.left - outset.right, known.height - outset.top - outset.bottom},
            outset,
            known.slice,
            known.repeat,
            known.stretches,
            known.pivot,
            {}};
        for (const AtlasPiece& piece : known.pieces)
            picture.pieces.push_back(
                {&picturePages.at(firstPage + std::size_t(piece.page)), piece.part, piece.covers});
    }
}

void LoadPage(PicturePage& page, Pages& pages) {
    std::ifstream file(page.file, std::ios::binary);
    file.seekg(page.start);
    std::vector<char> packed, pixels;
    std::size_t strip = 0;
    for (int level = 0; level <= Pages::copies; ++level) {
        const int width = page.form.width >> level, height = page.form.height >> level;
        for (int y = 0; y < height; y += AtlasPage::rowsOfStrip) {
            const int rows = std::min(AtlasPage::rowsOfStrip, height - y), size = width * rows * 4;
            packed.resize(std::size_t(page.form.strips.at(strip++)));
            pixels.resize(std::size_t(size));
            file.read(packed.data(), std::ptrdiff_t(packed.size()));
            if (!file || LZ4_decompress_safe(packed.data(), pixels.data(), int(packed.size()),
                                             size) != size) {
                Log::Error(drawLog, "{0} is damaged: its pictures can't be shown", page.file);
                return;
            }
            pages.WriteLevel(page.page, level, 0, y, width, rows, pixels.data());
        }
    }
}
}  // namespace

static std::vector<std::filesystem::path> TablesIn(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> tables;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(folder, none))
        if (file.path().extension() == ".json") tables.push_back(file.path());
    std::ranges::sort(tables);
    return tables;
}

std::expected<void, std::string> OpenPictures(const std::string& folder, PictureDetail detail) {
    const std::filesystem::path sets = folder;
    auto tables = detail == PictureDetail::Double ? TablesIn(sets / "double")
                                                  : std::vector<std::filesystem::path>();
    if (tables.empty()) tables = TablesIn(sets / "normal");
    if (tables.empty()) return std::unexpected("There are no pictures in " + folder);
    if (Pages* const pages = Pages::Current())
        for (PicturePage& page : picturePages) pages->GiveBack(page);
    for (auto& [name, picture] : pictures) picture.pieces.clear();
    picturePages.clear();
    for (const auto& path : tables) {
        const auto table = ReadTable(path);
        if (!table) return std::unexpected(table.error());
        AddAtlas(*table, path);
    }
    return {};
}

const Picture* FindPicture(std::string_view name) {
    const auto known = pictures.find(name);
    return known != pictures.end() ? &known->second : nullptr;
}

const Picture& GetPicture(std::string_view name) {
    if (const Picture* const known = FindPicture(name)) return *known;
    static std::set<std::string, std::less<>> told;
    if (told.emplace(name).second) Log::Warning(drawLog, "There is no picture \"{0}\"", name);
    static const Picture nothing;
    const Picture* const mark = FindPicture("icons/missing");
    return mark ? *mark : nothing;
}

static void BringIn(PicturePage& page, Pages& pages) {
    if (page.page < 0) {
        pages.Take(page);
        LoadPage(page, pages);
    }
    page.lastDrawn = frameClock.frame;
}

float Picture::Page(std::size_t piece) const {
    Pages* const pages = Pages::Current();
    if (!pages || piece >= pieces.size()) return 0;
    PageOwner& owner = *pieces[piece].owner;
    BringIn(static_cast<PicturePage&>(owner), *pages);
    return float(owner.page);
}

void KeepAtlas(std::string_view name) {
    Pages* const pages = Pages::Current();
    if (!pages) return;
    const std::string file = "/" + std::string(name) + ".pages";
    for (PicturePage& page : picturePages)
        if (page.file.ends_with(file)) BringIn(page, *pages);
}

// ---------------------------------------------------------------- drawing
namespace {
// Where the four cuts of one axis lie: on the canvas, and in the picture from 0 to 1.
struct Cuts {
    float place[4], part[4];
};

struct Side {
    float outset, slice;
};

// "Shrink" is below 1 where an element is too small for its corners.
Cuts CutAxis(float start, float length, float whole, float shrink, Side first, Side last) {
    const float a = first.outset + first.slice, b = last.outset + last.slice;
    const float from = start - first.outset * shrink, to = start + length + last.outset * shrink;
    return {{from, from + a * shrink, to - b * shrink, to}, {0, a / whole, 1 - b / whole, 1}};
}

Rect Within(const Rect& whole, float left, float top, float right, float bottom) {
    return {whole.x + left * whole.width, whole.y + top * whole.height,
            (right - left) * whole.width, (bottom - top) * whole.height};
}

void DrawSliced(DrawList& list, const Picture& p, const Rect& area, Colour tint) {
    const Margins &outset = p.outset, &slice = p.slice;
    const float shrink = std::min({1.0f, area.width / std::max(1.0f, slice.left + slice.right),
                                   area.height / std::max(1.0f, slice.top + slice.bottom)});
    const Cuts across = CutAxis(area.x, area.width, p.size.x + outset.left + outset.right, shrink,
                                {outset.left, slice.left}, {outset.right, slice.right});
    const Cuts up = CutAxis(area.y, area.height, p.size.y + outset.top + outset.bottom, shrink,
                            {outset.bottom, slice.bottom}, {outset.top, slice.top});
    const auto steps = [&](int cut, float length) {
        return p.repeat > 0 && cut == 1 ? std::max(1.0f, roundf(length / (p.repeat * shrink))) : 1;
    };
    const float page = p.Page();
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const float width = across.place[column + 1] - across.place[column];
            const float height = up.place[row + 1] - up.place[row];
            if (width < 0.01f || height < 0.01f) continue;
            if (p.repeat > 0 && column == 1 && row == 1) continue;  // a repeated border is hollow
            const float columns = steps(column, width), rows = steps(row, height);
            const Rect part = Within(p.pieces[0].part, across.part[column], 1 - up.part[row + 1],
                                     across.part[column + 1], 1 - up.part[row]);
            const Vector2 step{width / columns, height / rows};
            for (float j = 0; j < rows; ++j)
                for (float i = 0; i < columns; ++i)
                    list.Quad({across.place[column] + i * step.x, up.place[row] + j * step.y,
                               step.x, step.y},
                              part, page, tint);
        }
}
}  // namespace

void DrawPicture(DrawList& list, const Picture& picture, const Rect& area, Colour tint) {
    if (picture.pieces.empty()) return;
    const Vector2 scale{area.width / picture.size.x, area.height / picture.size.y};
    const Margins& o = picture.outset;
    const Vector2 grow = picture.stretches ? Vector2{1, 1} : scale;
    const Rect whole{area.x - o.left * grow.x, area.y - o.bottom * grow.y,
                     area.width + (o.left + o.right) * grow.x,
                     area.height + (o.top + o.bottom) * grow.y};
    if (!list.Sees(whole)) return;
    if (picture.stretches) return DrawSliced(list, picture, area, tint);
    if (picture.pieces.size() == 1)
        return list.Quad(whole, picture.pieces[0].part, picture.Page(), tint);
    DrawPicturePart(list, picture, {0, 0, 1, 1}, whole, tint);
}

void DrawPicturePart(DrawList& list, const Picture& picture, const Rect& part, const Rect& area,
                     Colour tint) {
    // Where a point of the picture lies in another rectangle that shows a part of it.
    const auto place = [](Vector2 point, const Rect& shown) {
        return Vector2{(point.x - shown.x) / shown.width, (point.y - shown.y) / shown.height};
    };
    for (std::size_t i = 0; i < picture.pieces.size(); ++i) {
        const Picture::Piece& piece = picture.pieces[i];
        const Vector2 low{std::max(part.x, piece.covers.x), std::max(part.y, piece.covers.y)};
        const Vector2 high{std::min(part.High().x, piece.covers.High().x),
                           std::min(part.High().y, piece.covers.High().y)};
        if (low.x >= high.x || low.y >= high.y) continue;
        const Vector2 from = place(low, part), to = place(high, part);
        const Vector2 start = place(low, piece.covers), end = place(high, piece.covers);
        list.Quad(Within(area, from.x, 1 - to.y, to.x, 1 - from.y),
                  Within(piece.part, start.x, start.y, end.x, end.y), picture.Page(i), tint);
    }
}

void AppendPicture(std::vector<Vertex>& corners, const Picture& picture, const Matrix& place,
                   Colour tint) {
    if (picture.pieces.empty()) return;
    const Margins& o = picture.outset;
    const Vector2 half = picture.size / 2, low = -half - Vector2(o.left, o.bottom),
                  high = half + Vector2(o.right, o.top);
    const Rect& part = picture.pieces[0].part;
    const float page = picture.Page();
    const std::uint32_t colour = Premultiplied(tint);
    const auto add = [&](Vector2 corner, float u, float v) {
        const Vector3 at = place(corner);
        corners.push_back({at.x, at.y, at.z, u, v, page, colour});
    };
    add(low, part.x, part.High().y);
    add({high.x, low.y}, part.High().x, part.High().y);
    add(high, part.High().x, part.y);
    add({low.x, high.y}, part.x, part.y);
}

void DrawFill(DrawList& list, const Rect& area, Colour colour) {
    const Picture& white = GetPicture("white");
    if (white.pieces.empty()) return;
    const Vector2 middle = white.pieces[0].part.Middle();
    list.Quad(area, {middle.x, middle.y, 0, 0}, white.Page(), colour);
}

std::string ToText(const Picture* picture) { return picture ? picture->name : std::string(); }

bool FromText(std::string_view name, const Picture*& picture, MemberList& list) {
    picture = name.empty() ? nullptr : &GetPicture(name);
    if (picture && !FindPicture(name)) list.Wrong(Format("there is no picture \"{0}\"", name));
    return true;
}
