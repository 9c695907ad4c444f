// Lets players ask their team for lives.
#pragma once

struct IRequestLives {
    virtual ~IRequestLives() = default;
    virtual bool IsRequestingLivesAvailable() const = 0;
    virtual void GoToRequestLivesView() = 0;
};
