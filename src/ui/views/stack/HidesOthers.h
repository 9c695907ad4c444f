// For views that fill the window and can't be looked through: what lies behind them isn't drawn.
// While such a view arrives and goes, one does look through it.
#pragma once

struct IView;
struct IViewStack;

void SetHidesOthers(const IViewStack& stack, const IView& view, bool hidesOthers);
