// The common start of all dreams, behind the board: a film, and a scene that continues it. Each
// dream adds somebody in danger, and something that shows how close the danger is.
#pragma once
#include "VideoMatchLevelBackgroundContent.h"

class SoundEffectTrigger;

class NightmareBackgroundContent : public VideoMatchLevelBackgroundContent {
public:
    void Members(MemberList& m) override;
    Routine AnimateStartState() override { return Begin(); }
    Routine AnimateEndState() override { return FinishScene(); }

protected:
    virtual void Prepare(const ILevelPlayStateReader&) {}  // called before the film
    virtual void OnFilmEnds(const ILevelPlayStateReader&) {}
    virtual void OnSceneBegins() {}  // after a film, everything is still covered
    virtual void OnSceneVisible() {}
    virtual Routine PlayFilm();  // ends when everything is covered

    Routine FinishScene();  // plays the scene to its end, and hides it
    void HideScene() const;
    void PlayDangerSound() const;  // for when the danger comes nearer

private:
    Routine Begin();
    Routine CoverBeforeFilmEnds();
    void ShowScene();

    Ref<SoundEffectTrigger> danger_;
};
