// The one texture in which pictures and letters lie, so that a whole screen is one run: an array of
// pages, each with two smaller copies for what is seen from afar.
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

class Pages {
public:
    static constexpr int size = 1024, copies = 2;

    Pages();  // takes no memory before the first page
    ~Pages();
    Pages(const Pages&) = delete;
    static Pages* Current();  // none without pixels

    void Take(PageOwner& owner);
    void GiveBack(PageOwner& owner);
    // The image at this place, and its smaller copies: place and size are multiples of 4.
    void Write(int page, int x, int y, const Bitmap& image);
    void WriteLevel(int page, int level, int x, int y, int width, int height, const void* pixels);
    int Writes() const { return writes_; }  // so far
    // Whether pictures that are drawn small come from the smaller copies.
    void UseCopies(bool use);
    unsigned Id() const { return id_; }

private:
    int FindFree();
    void Grow(int count);

    unsigned id_ = 0;
    int writes_ = 0;
    std::vector<PageOwner*> owners_;
    TextureMemory memory_;
};
