// Builds toolkit nodes from the text of a template, and returns the corners that they draw.
#pragma once
#include "engine/draw/picture.h"
#include "foundation/text/format.h"
#include "ui/toolkit/widgets/UIWidget.h"
#include "ui/views/WrittenScreen.h"

#include <cmath>

void RegisterToolkitElementClasses();
void RegisterToolkitWidgetClasses();

struct ToolkitScreen : WrittenScreen {
    ToolkitScreen() {
        RegisterOnce({RegisterToolkitElementClasses, RegisterToolkitWidgetClasses});
        EXPECT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    // The text is the content of "{ world: true, … }".
    template <class T = UIWidget> T& Make(const std::string& text) {
        T& made = *Show("{ world: true, " + text + " }").Find<T>();
        Frame();
        return made;
    }

    void Frame() {
        Frames(1);
        tree.LayOut();
    }

    static const UIMesh& MeshOf(const UIWidget& widget) { return *widget.Mesh(); }

    static float Rounded(float value) { return std::round(value * 1000) / 1000 + 0.0f; }

    // "x y" of each corner, from the upper left corner of the element, as OnFill adds them.
    static std::string Places(const UIWidget& widget, std::size_t from = 0, std::size_t count = 4) {
        std::string all;
        for (std::size_t i = from; i < std::min(from + count, MeshOf(widget).Corners().size());
             ++i) {
            const Vector3 place = MeshOf(widget).Corners()[i].position;
            all += (all.empty() ? "" : ", ") + Format("{0} {1}",
                                                      Rounded(place.x + widget.Size().x / 2),
                                                      Rounded(place.y - widget.Size().y / 2));
        }
        return all;
    }

    // "x y" of each corner on the texture, in pixels from the lower left corner.
    static std::string Pixels(UIWidget& widget, std::size_t from = 0, std::size_t count = 4) {
        const Vector2 size = widget.MainTexture()->Size();
        std::string all;
        for (std::size_t i = from; i < std::min(from + count, MeshOf(widget).Corners().size());
             ++i) {
            const Vector2 uv = MeshOf(widget).Corners()[i].uv * size;
            all += (all.empty() ? "" : ", ") + Format("{0} {1}", Rounded(uv.x), Rounded(uv.y));
        }
        return all;
    }
};
