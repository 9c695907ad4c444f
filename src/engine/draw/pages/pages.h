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

class Pages {
public:
    static constexpr int size = 1024, copies = 2, perTexture = 4;

    Pages();  // takes no memory before the first page
    ~Pages();
    Pages(const Pages&) = delete;
    static Pages* Current();  // none without pixels

    void Take(PageOwner& owner);
    void GiveBack(PageOwner& owner);
    // Frees textures that aren't needed for what has been seen in the last ten seconds, and says
    // whether there were any. What still lay there comes in again when it's next drawn: this is for
    // moments in which nobody waits.
    bool FreeSpare();
    // The image at this place, and its smaller copies: place and size are multiples of 4.
    void Write(int page, int x, int y, const Bitmap& image);
    void WriteLevel(int page, int level, int x, int y, int width, int height, const void* pixels);
    // How often a page has got other contents. What comes into its free places changes nothing that
    // has been drawn.
    int Takeovers() const { return takeovers_; }
    // Whether pictures that are drawn small come from the smaller copies.
    void UseCopies(bool use);
    // Of OpenGL; none for a page that nobody has taken yet.
    unsigned IdOf(int texture) const {
        return std::size_t(texture) < ids_.size() ? ids_[std::size_t(texture)] : 0;
    }
    static int TextureOf(float page) { return int(page) / perTexture; }

private:
    int FindFree();
    void Grow();
    void CountMemory();

    std::vector<unsigned> ids_;
    bool usesCopies_ = false;
    int takeovers_ = 0;
    std::vector<PageOwner*> owners_;
    TextureMemory memory_;
};
