#include "pages.h"

#include "engine/images/bitmap.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <epoxy/gl.h>

namespace {
// Making room is slow where the processor draws, and nobody should wait for it between two screens:
// the main screen and a level fit into the first pages.
constexpr int firstPages = 18, morePages = 6;
constexpr std::int64_t longUnseen = 120;  // frames

Pages* current = nullptr;

unsigned MakePages(int count) {
    unsigned id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
    const auto set = [](unsigned what, int value) {
        glTexParameteri(GL_TEXTURE_2D_ARRAY, what, value);
    };
    set(GL_TEXTURE_MAX_LEVEL, Pages::copies);  // first, so that memory is taken only once
    for (int level = 0; level <= Pages::copies; ++level)
        glTexImage3D(GL_TEXTURE_2D_ARRAY, level, GL_RGBA8, Pages::size >> level,
                     Pages::size >> level, count, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    set(GL_TEXTURE_MIN_FILTER, GL_LINEAR);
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
    glDeleteTextures(1, &id_);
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
    const int count = int(owners_.size());
    Grow(count ? count + morePages : firstPages);
    return count;
}

void Pages::Grow(int count) {
    const int before = int(owners_.size());
    const unsigned larger = MakePages(count);
    unsigned reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    for (int page = 0; page < before; ++page)
        for (int level = 0; level <= copies; ++level) {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, id_, level, page);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page, 0, 0, size >> level,
                                size >> level);
        }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &reader);
    glDeleteTextures(1, &id_);
    id_ = larger;
    owners_.resize(std::size_t(count));
    constexpr std::size_t bytesOfPage = 4 * size * size * 21 / 16;  // with its smaller copies
    memory_.Set(bytesOfPage * std::size_t(count));
}

void Pages::UseCopies(bool use) {
    glBindTexture(GL_TEXTURE_2D_ARRAY, id_);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER,
                    use ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

void Pages::WriteLevel(int page, int level, int x, int y, int width, int height,
                       const void* pixels) {
    glBindTexture(GL_TEXTURE_2D_ARRAY, id_);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x, y, page, width, height, 1, GL_RGBA,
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
