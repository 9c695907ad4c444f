// Shows outside ads in the same way as the town's own.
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
