// Windows for developers, next to the game. F1 shows and hides them. Click the title of a panel to
// unfold it. To show something, add a panel: while it's unfolded, its function writes its lines in
// every frame.
//
//   panel_ = Panels::Add("Weather", [this] {
//       Panels::Text(Format("{0} drops", drops_));
//       if (Panels::Button("Stop")) Stop();
//   });
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Panels {
public:
    using Draw = std::function<void()>;
    // The panel exists for as long as you keep the result.
    [[nodiscard]] static std::shared_ptr<void> Add(std::string name, Draw draw);
    // In the lower left corner, below the game. Always visible; ignores clicks.
    [[nodiscard]] static std::shared_ptr<void> AddOverlay(std::string name, Draw draw);

    // Red text over the game itself, for things that testers must know. Always visible; ignores
    // clicks.
    struct Label {
        std::string text;
        Vector2 position;    // of its upper left corner, as fractions of the window
        Vector2 shift = {};  // from there, in pixels
        Vector2 size = {};   // of its box, with the text centred; 0: as large as the text
        float fontSize = 16;
        Colour background;
    };
    [[nodiscard]] static std::shared_ptr<void> AddLabel(Label label);

    static std::vector<std::string> Names();
    static bool Open(std::string_view name);  // folds all others; false if there is no such panel

    // ---- inside a panel
    static void Text(std::string_view text);
    static bool Button(std::string_view label);          // true if it was just pressed
    static void DisabledButton(std::string_view label);  // greyed out, but takes up the same space
    static void Switch(std::string_view label, bool& value);
    static void Slider(std::string_view label, float& value, float least, float most);
    static void SameLine();
    // Returns true while the section is open: then write its lines.
    static bool CollapsingSection(std::string_view title);
    struct Bar {
        Colour colour;
        float height;  // 1 is as high as a line of text
    };
    static void Bars(const std::vector<Bar>& bars);

    // ---- for the frame loop, once there is a window
    Panels();
    ~Panels();
    Panels(const Panels&) = delete;
    Rect UpdateGameArea(Vector2 window);  // returns what is left for the game; call it once a frame
    bool Update();  // call it once a frame, after the input; true while the panels have the pointer
    bool AreVisible() const;
    void DrawAll();

private:
    Vector2 window_;
    Rect game_;
    bool areOpen_ = false;  // in this frame
    bool ownsPointer_ = false;
};
