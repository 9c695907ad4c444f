// How all dreams begin behind their boards: a film, then the scene from the same point on. Each of
// them adds who is in danger, and what tells how much.
#pragma once
#include "VideoMatchLevelBackgroundContent.h"

class SoundEffectTrigger;

class NightmareBackgroundContent : public VideoMatchLevelBackgroundContent {
public:
    void Members(MemberList& m) override;
    Routine AnimateStartState() override { return Begin(); }
    Routine AnimateEndState() override { return LetSceneEnd(); }

protected:
    virtual void Prepare(const ILevelPlayStateReader&) {}  // before the film
    virtual void OnFilmEnds(const ILevelPlayStateReader&) {}
    virtual void OnSceneBegins() {}  // behind the cover
    virtual void OnSceneIsSeen() {}
    virtual Routine PlayFilm();  // until all is covered

    Routine LetSceneEnd();  // it goes on behind its last point, and then isn't there any more
    void HideScene() const;
    void SoundDanger() const;  // it has come nearer

private:
    Routine Begin();
    Routine CoverBeforeItEnds();
    void ShowScene();

    Ref<SoundEffectTrigger> danger_;
};
