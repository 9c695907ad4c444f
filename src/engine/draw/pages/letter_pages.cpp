#include "letter_pages.h"

#include "engine/images/bitmap.h"

#include <algorithm>
#include <limits>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma clang diagnostic pop

// Letters are placed in cells with this width and height, in pixels, so that they stay apart in the
// smaller copies.
static constexpr int cell = 1 << Pages::mipLevels;

struct LetterPages::Packer {
    stbrp_context context;
    stbrp_node nodes[Pages::size / cell];

    Packer() {
        constexpr int cells = Pages::size / cell;
        stbrp_init_target(&context, cells, cells, nodes, cells);
    }

    bool FindRoom(stbrp_rect& room) { return stbrp_pack_rects(&context, &room, 1); }
};

LetterPages::LetterPages(Pages& pages) : pages_(pages) {}

LetterPages::~LetterPages() { Clear(); }

void LetterPages::StartPage() {
    PageOwner& owner = owners_[used_++];
    pages_.Assign(owner);
    owner.lastDrawn = std::numeric_limits<std::int64_t>::max();  // so that it's never taken away
    packer_ = std::make_unique<Packer>();
}

bool LetterPages::Add(int width, int height, const std::uint32_t* pixels, Place& place) {
    if (std::max(width, height) + 2 > Pages::size) return false;
    if (!used_) StartPage();
    const auto cells = [](int length) { return (length + 2 + cell - 1) / cell; };
    stbrp_rect room{0, cells(width), cells(height), 0, 0, 0};
    if (!packer_->FindRoom(room)) {
        if (used_ == maxPages) return false;
        StartPage();
        packer_->FindRoom(room);
    }
    Bitmap image(room.w * cell, room.h * cell);
    for (int y = 0; y < height; ++y)
        std::copy_n(pixels + std::ptrdiff_t(y) * width, width, &image.At(1, y + 1));
    const int page = owners_[used_ - 1].page;
    pages_.Write(page, room.x * cell, room.y * cell, image);
    constexpr float whole = Pages::size;
    place = {float(page),
             {float(room.x * cell + 1) / whole, float(room.y * cell + 1) / whole,
              float(width) / whole, float(height) / whole}};
    return true;
}

void LetterPages::Clear() {
    for (PageOwner& owner : owners_) pages_.Release(owner);
    used_ = 0;
}
