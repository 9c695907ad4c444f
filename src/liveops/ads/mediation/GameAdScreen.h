// Shows ads from outside in the same views as the game's own ads (EditorAdViews.h).
#pragma once
#include "ServedAds.h"
#include "foundation/fibers/fiber.h"

struct IViewPresentation;

class GameAdScreen : public IAdScreen {
public:
    explicit GameAdScreen(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    void PlayFilm(int film, std::function<void(bool wasWatched)> closed) override;
    void ShowInterstitial(std::function<void()> closed) override;
    bool IsShowing() const override { return !showing_.IsTerminated(); }

private:
    static Routine Play(IViewPresentation* views, int film, std::function<void(bool)> closed);
    static Routine Show(IViewPresentation* views, std::function<void()> closed);

    IViewPresentation& viewPresentation_;
    Fiber showing_;
};
