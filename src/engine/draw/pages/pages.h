// Where pictures and letters lie: pages with two smaller copies each, for what is seen from afar.
// Several are one texture, so that a screen is few runs. More textures come when they are needed.
#pragma once
#include "texture_memory.h"

#include <cstdint>
#include <vector>

struct Bitmap;

// Whoever fills a page. It loses the page when others need one and it hasn't been drawn lately.
struct PageOwner {
    int page = -1;
    std::int64_t lastDrawn = 0;  // number of the frame
};

// Small windows see nothing of the full size. Half pages have a quarter of the pixels.
enum class PageDetail { Full, Half };

class Pages {
public:
    static constexpr int size = 1024, copies = 2, perTexture = 4;

    Pages();  // takes no memory before the first page
    ~Pages();
    Pages(const Pages&) = delete;
    static Pages* Current();  // none without pixels

    void Take(PageOwner& owner, PageDetail detail = PageDetail::Full);
    void GiveBack(PageOwner& owner);
    // Frees textures that aren't needed for what has been seen in the last ten seconds, and says
    // whether there were any. What still lay there comes in again when it's next drawn: this is for
    // moments in which nobody waits.
    bool FreeSpare();
    PageDetail DetailOf(int page) const { return sheets_[std::size_t(page / perTexture)].detail; }
    // The image at this place, and its smaller copies: place and size are multiples of 4.
    void Write(int page, int x, int y, const Bitmap& image);
    // Levels count from the full size; half pages pass over the first.
    void WriteLevel(int page, int level, int x, int y, int width, int height, const void* pixels);
    // How often a page has got other contents. What comes into its free places changes nothing that
    // has been drawn.
    int Takeovers() const { return takeovers_; }
    // Whether pictures that are drawn small come from the smaller copies.
    void UseCopies(bool use);
    // Of OpenGL; none for a page that nobody has taken yet.
    unsigned IdOf(int texture) const {
        return std::size_t(texture) < sheets_.size() ? sheets_[std::size_t(texture)].id : 0;
    }
    static int TextureOf(float page) { return int(page) / perTexture; }

private:
    // A texture with its pages. One that was freed leaves its place to the next.
    struct Sheet {
        unsigned id = 0;
        PageDetail detail = PageDetail::Full;
        PageOwner* owners[perTexture] = {};
    };

    PageOwner*& OwnerOf(int page) {
        return sheets_[std::size_t(page / perTexture)].owners[page % perTexture];
    }
    int FindFree(PageDetail detail);
    int Grow(PageDetail detail);
    bool FreeSpare(PageDetail detail);
    void Free(Sheet& sheet);
    void CountMemory();

    std::vector<Sheet> sheets_;
    bool usesCopies_ = false;
    int takeovers_ = 0;
    TextureMemory memory_;
};
