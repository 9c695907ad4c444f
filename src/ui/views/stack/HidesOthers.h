// For opaque views that fill the window: while this is on, nothing behind the view is drawn. Leave
// it off while the view opens and closes, because the player can then still see what is behind.
#pragma once

struct IView;
struct IViewStack;

void SetHidesOthers(const IViewStack& stack, const IView& view, bool hidesOthers);
