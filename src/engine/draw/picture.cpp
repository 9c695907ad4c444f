#include "picture.h"

#include "draw_list.h"
#include "draw_log.h"
#include "engine/draw/pages/pages.h"
#include "engine/files/archive.h"
#include "engine/images/atlas_table.h"
#include "foundation/records/json_text.h"
#include "foundation/time/clock.h"
#include "picture_folders.h"
#include "quality.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <filesystem>
#include <fstream>
#include <lz4.h>
#include <map>
#include <set>
#include <sstream>
#include <utility>

namespace {
struct PicturePage : PageOwner {
    std::string file;
    std::int64_t start = 0;      // in the file
    std::string_view inArchive;  // the strips of all pages, if they are in an archive
    AtlasPage form;
};

// The pictures of the program, or of one archive. They keep their addresses.
struct PictureSet {
    PictureSet() = default;
    ~PictureSet() { Clear(); }
    PictureSet(const PictureSet&) = delete;

    void Clear();
    void Add(const AtlasTable& table, const std::string& file, std::string_view inArchive = {});

    std::map<std::string, Picture, std::less<>> pictures;
    std::deque<PicturePage> pages;
};

PictureSet& ShippedPictures() {
    static PictureSet& shipped = *new PictureSet;  // never deleted: outlives all its users
    return shipped;
}

std::expected<AtlasTable, std::string> ReadTable(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    if (!file) return std::unexpected(path.string() + " can't be read");
    auto table = JsonSerializer::Decode<AtlasTable>(text.str());
    if (!table) return std::unexpected(path.string() + ": " + table.error());
    return table;
}

void PictureSet::Clear() {
    if (Pages* const current = Pages::Current())
        for (PicturePage& page : pages) current->Release(page);
    for (auto& [name, picture] : pictures) {
        picture.pieces.clear();
        picture.large.clear();
    }
    pages.clear();
}

void PictureSet::Add(const AtlasTable& table, const std::string& file, std::string_view inArchive) {
    const std::size_t firstPage = pages.size();
    std::int64_t start = 0;
    for (const AtlasPage& form : table.pages) {
        PicturePage& page = pages.emplace_back();
        page.file = file;
        page.start = start;
        page.form = form;
        for (const int bytes : form.strips) start += bytes;
        page.inArchive = inArchive;
    }
    const auto isThere = [&table](const AtlasPiece& piece) {
        return std::size_t(piece.page) < table.pages.size();
    };
    for (const AtlasPicture& known : table.pictures) {
        // Skips pictures whose pages are missing from a damaged table.
        if (known.pieces.empty() || !std::ranges::all_of(known.pieces, isThere) ||
            !std::ranges::all_of(known.large, isThere))
            continue;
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
            {},
            {}};
        for (const auto& [from, to] :
             {std::pair(&known.pieces, &picture.pieces), std::pair(&known.large, &picture.large)})
            for (const AtlasPiece& piece : *from)
                to->push_back(
                    {&pages[firstPage + std::size_t(piece.page)], piece.part, piece.covers});
    }
}

// Reads the packed strips of a page, one after another.
class Strips {
public:
    explicit Strips(const PicturePage& page)
        : rest_(page.inArchive.substr(std::min(std::size_t(page.start), page.inArchive.size()))) {
        if (!page.inArchive.empty()) return;
        file_.open(page.file, std::ios::binary);
        file_.seekg(page.start);
    }

    // Null if the data ends too early.
    const char* Next(std::size_t bytes) {
        if (!file_.is_open()) {
            const char* const strip = rest_.size() < bytes ? nullptr : rest_.data();
            rest_.remove_prefix(std::min(bytes, rest_.size()));
            return strip;
        }
        packed_.resize(bytes);
        return file_.read(packed_.data(), std::ptrdiff_t(bytes)) ? packed_.data() : nullptr;
    }

private:
    std::string_view rest_;
    std::ifstream file_;
    std::vector<char> packed_;
};

void LoadPage(PicturePage& page, Pages& pages) {
    Strips strips(page);
    std::vector<char> pixels;
    std::size_t strip = 0;
    for (int level = 0; level <= Pages::mipLevels; ++level) {
        const int width = page.form.width >> level, height = page.form.height >> level;
        for (int y = 0; y < height; y += AtlasPage::rowsOfStrip) {
            const int rows = std::min(AtlasPage::rowsOfStrip, height - y), size = width * rows * 4;
            const int bytes = strip < page.form.strips.size() ? page.form.strips[strip++] : 0;
            const char* const packed = strips.Next(std::size_t(bytes));
            if (packed && level < int(pages.DetailOf(page.page))) continue;
            pixels.resize(std::size_t(size));
            if (!packed || LZ4_decompress_safe(packed, pixels.data(), bytes, size) != size) {
                Log::Error(drawLog, "{0} is damaged: its pictures can't be shown", page.file);
                return;
            }
            pages.WriteLevel(page.page, level, 0, y, width, rows, pixels.data());
        }
    }
}

// ---------------------------------------------------------------- pictures of an archive
struct ArchivePictures : PictureSet {
    void Open(const Archive& archive) {
        isOpen = true;
        const auto* const text = archive.Find("pictures/atlas.json");
        const auto* const strips = archive.Find("pictures/atlas.pages");
        if (!text || !strips) return;
        if (const auto table = JsonSerializer::Decode<AtlasTable>(*text))
            Add(*table, archive.Name(), *strips);
        else
            Log::Error(drawLog, "{0}: {1}", archive.Name(), table.error());
    }
    bool isOpen = false;
};
}  // namespace

static std::vector<std::filesystem::path> FindTables(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> tables;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(folder, none))
        if (file.path().extension() == ".json") tables.push_back(file.path());
    std::ranges::sort(tables);
    return tables;
}

std::expected<void, std::string> OpenPictures(const std::string& folder) {
    const auto tables = FindTables(folder);
    if (tables.empty()) return std::unexpected("There are no pictures in " + folder);
    ShippedPictures().Clear();
    for (const auto& path : tables) {
        const auto table = ReadTable(path);
        if (!table) return std::unexpected(table.error());
        ShippedPictures().Add(*table,
                              std::filesystem::path(path).replace_extension(".pages").string());
    }
    return {};
}

const Picture* FindPicture(std::string_view name) {
    const PictureSet* set = &ShippedPictures();
    if (Archive* const archive = Archive::FromPath(name)) {
        auto& own = archive->Part<ArchivePictures>();
        if (!own.isOpen) own.Open(*archive);
        set = &own;
        name.remove_prefix(archive->Name().size() + 1);
    }
    const auto known = set->pictures.find(name);
    return known != set->pictures.end() ? &known->second : nullptr;
}

std::vector<const Picture*> PicturesIn(std::string_view folder) {
    std::vector<const Picture*> found;
    for (const auto& [name, picture] : ShippedPictures().pictures) {
        const auto end = name.find('/');
        if ((end == name.npos ? "parts" : std::string_view(name).substr(0, end)) == folder)
            found.push_back(&picture);
    }
    return found;
}

const Picture& GetPicture(std::string_view name) {
    if (const Picture* const known = FindPicture(name)) return *known;
    static std::set<std::string, std::less<>> told;
    if (told.emplace(name).second) Log::Warning(drawLog, "There is no picture \"{0}\"", name);
    static const Picture nothing;
    const Picture* const mark = FindPicture("icons/missing");
    return mark ? *mark : nothing;
}

static void EnsureLoaded(PicturePage& page, Pages& pages) {
    const PageDetail detail = drawQuality.smallWindow ? PageDetail::Half : PageDetail::Full;
    if (page.page >= 0 && pages.DetailOf(page.page) > detail) pages.Release(page);
    if (page.page < 0) {
        pages.Assign(page, detail);
        LoadPage(page, pages);
    }
    page.lastDrawn = frameClock.frame;
}

float Picture::Piece::Page() const {
    Pages* const pages = Pages::Current();
    if (!pages) return 0;
    EnsureLoaded(static_cast<PicturePage&>(*owner), *pages);
    return float(owner->page);
}

float Picture::Page(std::size_t piece) const {
    return piece < pieces.size() ? pieces[piece].Page() : 0;
}

void KeepAtlas(std::string_view name) {
    Pages* const pages = Pages::Current();
    if (!pages) return;
    const std::string file = "/" + std::string(name) + ".pages";
    for (PicturePage& page : ShippedPictures().pages)
        if (page.file.ends_with(file)) EnsureLoaded(page, *pages);
}

// ---------------------------------------------------------------- drawing
namespace {
// Where the four cuts of one axis are: on the canvas, and from 0 to 1 in the picture.
struct Cuts {
    float onCanvas[4], part[4];
};

struct Side {
    float outset, slice;
};

// shrink is below 1 if the element is too small for its corners.
Cuts CutAxis(float start, float length, float whole, float shrink, Side first, Side last) {
    const float a = first.outset + first.slice, b = last.outset + last.slice;
    const float from = start - first.outset * shrink, to = start + length + last.outset * shrink;
    return {{from, from + a * shrink, to - b * shrink, to}, {0, a / whole, 1 - b / whole, 1}};
}

Rect SubRect(const Rect& whole, float left, float top, float right, float bottom) {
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
        return p.repeatLength > 0 && cut == 1
                   ? std::max(1.0f, roundf(length / (p.repeatLength * shrink)))
                   : 1;
    };
    const float page = p.Page();
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const float width = across.onCanvas[column + 1] - across.onCanvas[column];
            const float height = up.onCanvas[row + 1] - up.onCanvas[row];
            if (width < 0.01f || height < 0.01f) continue;
            if (p.repeatLength > 0 && column == 1 && row == 1)
                continue;  // a repeated border is hollow
            const float columns = steps(column, width), rows = steps(row, height);
            const Rect part = SubRect(p.pieces[0].part, across.part[column], 1 - up.part[row + 1],
                                      across.part[column + 1], 1 - up.part[row]);
            const Vector2 step{width / columns, height / rows};
            for (float j = 0; j < rows; ++j)
                for (float i = 0; i < columns; ++i)
                    list.Quad({across.onCanvas[column] + i * step.x, up.onCanvas[row] + j * step.y,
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
    const float pixelsPerUnit = drawQuality.smallWindow ? 0.5f : 1;  // of the usual copy
    const float enlarged = list.Grid().pixelsPerUnit * scale.x / pixelsPerUnit;
    if (enlarged < Pages::mipmapScale) list.UseMipmaps();
    if (picture.pieces.size() == 1) {
        const bool isLarge = !picture.large.empty() && enlarged > 1.2f;
        const Picture::Piece& piece = isLarge ? picture.large[0] : picture.pieces[0];
        return list.Quad(whole, piece.part, piece.Page(), tint);
    }
    DrawPicturePart(list, picture, {0, 0, 1, 1}, whole, tint);
}

void DrawPicturePart(DrawList& list, const Picture& picture, const Rect& part, const Rect& area,
                     Colour tint) {
    // Converts a point of the picture to 0 … 1 in a rectangle that shows a part of the picture.
    const auto place = [](Vector2 point, const Rect& shown) {
        return Vector2{(point.x - shown.x) / shown.width, (point.y - shown.y) / shown.height};
    };
    for (std::size_t i = 0; i < picture.pieces.size(); ++i) {
        const Picture::Piece& piece = picture.pieces[i];
        const Vector2 low{std::max(part.x, piece.coveredArea.x),
                          std::max(part.y, piece.coveredArea.y)};
        const Vector2 high{std::min(part.High().x, piece.coveredArea.High().x),
                           std::min(part.High().y, piece.coveredArea.High().y)};
        if (low.x >= high.x || low.y >= high.y) continue;
        const Vector2 from = place(low, part), to = place(high, part);
        const Vector2 start = place(low, piece.coveredArea), end = place(high, piece.coveredArea);
        list.Quad(SubRect(area, from.x, 1 - to.y, to.x, 1 - from.y),
                  SubRect(piece.part, start.x, start.y, end.x, end.y), picture.Page(i), tint);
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
    const std::string path = ArchiveReadScope::PathOf(name, ".svg");
    picture = name.empty() ? nullptr : &GetPicture(path);
    if (picture && !FindPicture(path))
        list.ReportError(Format("there is no picture \"{0}\"", name));
    return true;
}
