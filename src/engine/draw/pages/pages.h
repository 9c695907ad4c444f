// The pages that hold pictures and letters. Each has smaller copies, for things seen from afar.
// Several pages share a texture, so that a screen needs few runs. More textures are added as
// needed.
#pragma once
#include "texture_memory.h"

#include <cstdint>
#include <vector>

struct Bitmap;

// The owner of a page, which fills it. It may lose the page, for example if others need one and
// this one hasn't been drawn lately.
struct PageOwner {
    int page = -1;
    std::int64_t lastDrawn = 0;  // number of the frame
};

// Small windows don't need the full size. Half pages have a quarter of the pixels.
enum class PageDetail { Full, Half };

class Pages {
public:
    // Archives contain pages of this size and with these levels. If you change either, raise the
    // number in archive.cpp; otherwise pictures from older archives are drawn wrongly.
    static constexpr int size = 1024, mipLevels = 2, perTexture = 4;
    // Below this scale, pictures are drawn with mipmaps. It's a little below 0.5, so that they stay
    // sharp in a window of the usual size, 540 × 960, in spite of rounding.
    static constexpr float mipmapScale = 0.499f;

    Pages();  // uses no memory until the first page is taken
    ~Pages();
    Pages(const Pages&) = delete;
    static Pages* Current();  // null without pixels

    void Assign(PageOwner& owner, PageDetail detail = PageDetail::Full);
    void Release(PageOwner& owner);
    // Frees textures that aren't needed for letters or for pictures drawn in the last 600 frames,
    // and returns true if there were any. Pictures on them are loaded again when they are next
    // drawn, so call this when the player isn't waiting for anything.
    bool FreeSpare();
    PageDetail DetailOf(int page) const { return sheets_[std::size_t(page / perTexture)].detail; }
    // Writes an image and its smaller copies. The place and the size must be multiples of 4.
    void Write(int page, int x, int y, const Bitmap& image);
    // Level 0 is the full size. Half pages ignore it.
    void WriteLevel(int page, int level, int x, int y, int width, int height, const void* pixels);
    // Counts up when a page gets an owner, and when textures are freed. Additions to the free space
    // of a page don't count, because they change nothing that was drawn before.
    int ReuseCount() const { return reuseCount_; }
    // Sets whether pictures that are drawn small use the smaller copies.
    void UseMipmaps(bool use);
    // The texture's OpenGL name, or 0 if there is no such texture.
    unsigned IdOf(int texture) const {
        return std::size_t(texture) < sheets_.size() ? sheets_[std::size_t(texture)].id : 0;
    }
    static int TextureOf(float page) { return int(page) / perTexture; }

private:
    // A texture with its pages. When a texture is freed, the next new one takes its index.
    struct Sheet {
        unsigned id = 0;
        PageDetail detail = PageDetail::Full;
        PageOwner* owners[perTexture] = {};
    };

    PageOwner*& OwnerOf(int page) {
        return sheets_[std::size_t(page / perTexture)].owners[page % perTexture];
    }
    int FindFree(PageDetail detail);
    int AddSheet(PageDetail detail);
    bool FreeSpare(PageDetail detail);
    void Free(Sheet& sheet);
    void CountMemory();

    std::vector<Sheet> sheets_;
    bool usesMipmaps_ = false;
    int reuseCount_ = 0;
    TextureMemory memory_;
};
