// Draws with OpenGL. While there is none, the program has no pixels (the back end "none"): nothing
// is drawn, and everything else answers as always.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

#include <memory>
#include <span>

class DrawList;
class Material;
class Target;
class Texture;
struct Rect;
struct ILetterPages;

struct DrawCounts {
    int runs = 0, triangles = 0;  // of this frame
};

// What is there before a list is drawn: a colour; the picture so far, in front of which all comes;
// or the picture so far with its depth.
NAMED_ENUM(Clear, Colour, Depth, Nothing)

// How much of the window is drawn, at least, when a frame is finished.
enum class Redraw {
    WithoutOrnaments,  // they stand still until anything else changes
    Changes,           // ornaments only 20 times a second
    ChangesSmoothly,   // also ornaments in each frame
    All                // somebody reads the window, or draws over it
};

class Renderer {
public:
    Renderer();  // a window is there already
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();

    // Without a target into the window. Between StartFrame and FinishFrame such lists are only
    // noted: they, and what they name, must still be there when the frame is finished. A target
    // that shows the same already stays as it is.
    void Draw(const DrawList& list, const Target* target = nullptr, Clear clear = Clear::Colour,
              Colour background = {0, 0, 0, 0});

    // Several lists over each other, on nothing.
    void Draw(std::span<const DrawList* const> lists, const Target& target);

    // Fills a target with another texture, changed by a material's shader: blurs, tints, mixes.
    void Copy(const Texture& from, const Target& to, const Material* material = nullptr);
    // Over what the target holds; the area goes from 0 to 1, from its lower left corner.
    void CopyOver(const Texture& from, const Target& to, const Rect& area,
                  const Material* material = nullptr);

    ILetterPages& Letters();  // drawn letters lie beside the pictures, in the same texture
    void StartFrame();
    // False when the window shows all of it already, and nothing was drawn.
    bool FinishFrame(Redraw least = Redraw::All);
    const DrawCounts& Counts() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
