#include "pages.h"

#include "engine/images/bitmap.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <utility>

namespace {
constexpr std::int64_t maxUnseenFrames = 120, recentFrames = 600;

Pages* current = nullptr;

int FilterFor(bool copies) { return copies ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR; }

unsigned MakePages(bool usesCopies, int first) {
    unsigned id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
    const auto set = [](unsigned what, int value) {
        glTexParameteri(GL_TEXTURE_2D_ARRAY, what, value);
    };
    // Set before the levels exist, so that memory is allocated only once.
    set(GL_TEXTURE_MAX_LEVEL, Pages::mipLevels - first);
    for (int level = first; level <= Pages::mipLevels; ++level)
        glTexImage3D(GL_TEXTURE_2D_ARRAY, level - first, GL_RGBA8, Pages::size >> level,
                     Pages::size >> level, Pages::perTexture, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     nullptr);
    set(GL_TEXTURE_MIN_FILTER, FilterFor(usesCopies));
    set(GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    set(GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    set(GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Down to half its size, a picture is sharpest when it's drawn from the full-size page.
    // Pages::mipmapScale must match this bias.
    glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_LOD_BIAS, -0.5f);
    return id;
}
}  // namespace

Pages::Pages() { current = this; }

Pages::~Pages() {
    for (Sheet& sheet : sheets_) Free(sheet);
    current = nullptr;
}

Pages* Pages::Current() { return current; }

void Pages::Assign(PageOwner& owner, PageDetail detail) {
    owner.page = FindFree(detail);
    owner.lastDrawn = frameClock.frame;
    ++reuseCount_;
    OwnerOf(owner.page) = &owner;
}

void Pages::Release(PageOwner& owner) {
    if (owner.page < 0) return;
    OwnerOf(owner.page) = nullptr;
    owner.page = -1;
}

int Pages::FindFree(PageDetail detail) {
    PageOwner* longest = nullptr;
    for (std::size_t i = 0; i < sheets_.size() * perTexture; ++i) {
        const Sheet& sheet = sheets_[i / perTexture];
        if (!sheet.id || sheet.detail != detail) continue;
        PageOwner* const owner = sheet.owners[i % perTexture];
        if (!owner) return int(i);
        if (!longest || owner->lastDrawn < longest->lastDrawn) longest = owner;
    }
    if (!longest || longest->lastDrawn >= frameClock.frame - maxUnseenFrames)
        return AddSheet(detail);
    const int page = longest->page;
    Release(*longest);
    return page;
}

int Pages::AddSheet(PageDetail detail) {
    auto place = std::ranges::find(sheets_, 0u, &Sheet::id);
    if (place == sheets_.end()) place = sheets_.emplace(place);
    *place = {MakePages(usesMipmaps_, int(detail)), detail};
    CountMemory();
    return int(place - sheets_.begin()) * perTexture;
}

void Pages::CountMemory() {
    constexpr std::size_t bytesOfPage = 4 * size * size * 21 / 16;  // with its smaller copies
    std::size_t bytes = 0;
    for (const Sheet& sheet : sheets_)
        if (sheet.id) bytes += perTexture * bytesOfPage >> (2 * int(sheet.detail));
    memory_.Set(bytes);
}

void Pages::Free(Sheet& sheet) {
    for (PageOwner* const owner : sheet.owners)
        if (owner) owner->page = -1;
    glDeleteTextures(1, &sheet.id);
    sheet = {};
}

bool Pages::FreeSpare() {
    const bool full = FreeSpare(PageDetail::Full), half = FreeSpare(PageDetail::Half);
    if (!full && !half) return false;
    CountMemory();
    ++reuseCount_;
    return true;
}

// Frees textures from the end of the list. Recently seen pictures on them are loaded into the
// others again.
bool Pages::FreeSpare(PageDetail detail) {
    std::vector<Sheet*> own;
    // staying: the textures up to the last one with letters, which are never unloaded
    std::size_t seen = 0, staying = 0;
    for (Sheet& sheet : sheets_) {
        if (!sheet.id || sheet.detail != detail) continue;
        own.push_back(&sheet);
        for (const PageOwner* const owner : sheet.owners) {
            if (!owner) continue;
            seen += owner->lastDrawn >= frameClock.frame - recentFrames;
            if (owner->lastDrawn > frameClock.frame) staying = own.size();
        }
    }
    const std::size_t needed = std::max((seen + perTexture - 1) / perTexture, staying);
    for (std::size_t i = needed; i < own.size(); ++i) Free(*own[i]);
    return needed < own.size();
}

void Pages::UseMipmaps(bool use) {
    if (std::exchange(usesMipmaps_, use) == use) return;
    for (const Sheet& sheet : sheets_) {
        if (!sheet.id) continue;
        glBindTexture(GL_TEXTURE_2D_ARRAY, sheet.id);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, FilterFor(use));
    }
}

void Pages::WriteLevel(int page, int level, int x, int y, int width, int height,
                       const void* pixels) {
    const int first = int(DetailOf(page));
    if (level < first) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, IdOf(page / perTexture));
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level - first, x, y, page % perTexture, width, height, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void Pages::Write(int page, int x, int y, const Bitmap& image) {
    WriteLevel(page, 0, x, y, image.width, image.height, image.pixels.data());
    Bitmap smaller = image;
    for (int level = 1; level <= mipLevels; ++level) {
        smaller = Halve(smaller);
        WriteLevel(page, level, x >> level, y >> level, smaller.width, smaller.height,
                   smaller.pixels.data());
    }
}
