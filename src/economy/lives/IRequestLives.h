// The player's own team may give lives.
#pragma once

struct IRequestLives {
    virtual ~IRequestLives() = default;
    virtual bool IsRequestingLivesAvailable() const = 0;
    virtual void GoToRequestLivesView() = 0;
};
