#include "pages.h"

#include "engine/images/bitmap.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <utility>

namespace {
constexpr std::int64_t longUnseen = 120, forgotten = 600;  // frames

Pages* current = nullptr;

int FilterFor(bool copies) { return copies ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR; }

unsigned MakePages(bool usesCopies) {
    unsigned id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
    const auto set = [](unsigned what, int value) {
        glTexParameteri(GL_TEXTURE_2D_ARRAY, what, value);
    };
    set(GL_TEXTURE_MAX_LEVEL, Pages::copies);  // first, so that memory is taken only once
    for (int level = 0; level <= Pages::copies; ++level)
        glTexImage3D(GL_TEXTURE_2D_ARRAY, level, GL_RGBA8, Pages::size >> level,
                     Pages::size >> level, Pages::perTexture, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     nullptr);
    set(GL_TEXTURE_MIN_FILTER, FilterFor(usesCopies));
    set(GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    set(GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    set(GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Down to half its size a picture is sharpest when drawn from itself.
    glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_LOD_BIAS, -0.5f);
    return id;
}
}  // namespace

Pages::Pages() { current = this; }

Pages::~Pages() {
    for (PageOwner* owner : owners_)
        if (owner) owner->page = -1;
    glDeleteTextures(int(ids_.size()), ids_.data());
    current = nullptr;
}

Pages* Pages::Current() { return current; }

void Pages::Take(PageOwner& owner) {
    owner.page = FindFree();
    owner.lastDrawn = frameClock.frame;
    ++takeovers_;
    owners_[std::size_t(owner.page)] = &owner;
}

void Pages::GiveBack(PageOwner& owner) {
    if (owner.page < 0) return;
    owners_[std::size_t(owner.page)] = nullptr;
    owner.page = -1;
}

int Pages::FindFree() {
    const auto free = std::ranges::find(owners_, nullptr);
    if (free != owners_.end()) return int(free - owners_.begin());
    const auto longest = std::ranges::min_element(owners_, {}, &PageOwner::lastDrawn);
    if (longest != owners_.end() && (*longest)->lastDrawn < frameClock.frame - longUnseen) {
        GiveBack(**longest);
        return int(longest - owners_.begin());
    }
    Grow();
    return int(owners_.size()) - perTexture;
}

void Pages::Grow() {
    ids_.push_back(MakePages(usesCopies_));
    CountMemory();
}

void Pages::CountMemory() {
    owners_.resize(ids_.size() * perTexture);
    constexpr std::size_t bytesOfPage = 4 * size * size * 21 / 16;  // with its smaller copies
    memory_.Set(bytesOfPage * owners_.size());
}

bool Pages::FreeSpare() {
    std::size_t seen = 0, staying = 0;  // nobody can take those with letters away
    for (std::size_t i = 0; i < owners_.size(); ++i) {
        if (!owners_[i]) continue;
        seen += owners_[i]->lastDrawn >= frameClock.frame - forgotten;
        if (owners_[i]->lastDrawn > frameClock.frame) staying = i + 1;
    }
    const std::size_t needed = (std::max(seen, staying) + perTexture - 1) / perTexture;
    if (ids_.size() <= needed) return false;
    for (std::size_t i = needed * perTexture; i < owners_.size(); ++i)
        if (owners_[i]) GiveBack(*owners_[i]);
    glDeleteTextures(int(ids_.size() - needed), &ids_[needed]);
    ids_.resize(needed);
    CountMemory();
    ++takeovers_;
    return true;
}

void Pages::UseCopies(bool use) {
    if (std::exchange(usesCopies_, use) == use) return;
    for (const unsigned id : ids_) {
        glBindTexture(GL_TEXTURE_2D_ARRAY, id);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, FilterFor(use));
    }
}

void Pages::WriteLevel(int page, int level, int x, int y, int width, int height,
                       const void* pixels) {
    glBindTexture(GL_TEXTURE_2D_ARRAY, IdOf(page / perTexture));
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x, y, page % perTexture, width, height, 1, GL_RGBA,
                    GL_UNSIGNED_BYTE, pixels);
}

void Pages::Write(int page, int x, int y, const Bitmap& image) {
    WriteLevel(page, 0, x, y, image.width, image.height, image.pixels.data());
    Bitmap smaller = image;
    for (int level = 1; level <= copies; ++level) {
        smaller = Halve(smaller);
        WriteLevel(page, level, x >> level, y >> level, smaller.width, smaller.height,
                   smaller.pixels.data());
    }
}
