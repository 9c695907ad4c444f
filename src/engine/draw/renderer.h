// Draws with OpenGL. While there is none, the program has no pixels (the back end "none"): nothing
// is drawn, and everything else answers as always.
#pragma once
#include "foundation/values/colour.h"

#include <memory>

class DrawList;
class Target;
struct ILetterPages;

struct DrawCounts {
    int runs = 0, triangles = 0;  // of this frame
};

class Renderer {
public:
    Renderer();  // a window is there already
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();

    // Without a target into the window. The colour is what the view's part is cleared to.
    void Draw(const DrawList& list, const Target* target = nullptr, const Colour* clear = nullptr);

    ILetterPages& Letters();  // drawn letters lie beside the pictures, in the same texture
    void StartFrame();
    const DrawCounts& Counts() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
    friend class Pages;
};
