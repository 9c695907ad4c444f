// The player's own team may give lives.
#pragma once

struct IRequestLives {
    virtual ~IRequestLives() = default;
    virtual bool IsRequestingLivesAvailable() const = 0;
    virtual void GoToRequestLivesView() = 0;
};

// As long as there are no teams.
struct NoRequestLives : IRequestLives {
    bool IsRequestingLivesAvailable() const override { return false; }
    void GoToRequestLivesView() override {}
};
