/*
 * Shows one film at a time as a copy of its template under the screen node, replacing the copy
 * before it.
 */
#include "TownFilms.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"

void TownFilms::Members(MemberList& m) {
    m("films", films_);
    m("screen", screen_);
    m("showsAll", showsAll_, "Plays all films in a loop as soon as the node is created");
}

void TownFilms::Show(int number) {
    if (currentFilm_) currentFilm_->Destroy();
    // The conversion to unsigned keeps the index in range even for a negative number.
    currentFilm_ = films_[unsigned(number) % films_.size()].Copy(*screen_);
    if (!currentFilm_) return;
    currentFilm_->SetLayerRecursively(screen_->layer);
    currentFilm_->Call("Play");  // its jingle
}

void TownFilms::ShowNext() {
    constexpr auto last = "RewardedVideoStoreLastFilm";
    // Without a saved number, -1 + 1 starts at film 0. With four films, 3 is followed by 0.
    const int next = (KorvanePlayerPrefs::GetInt(last, -1) + 1) % int(films_.size());
    KorvanePlayerPrefs::SetInt(last, next);
    Show(next);
}

void TownFilms::ShowAll() { showing_.Start(Play(*this)); }

Routine TownFilms::Play(Ref<TownFilms> films) {
    // The reference is tested again after each wait, so the loop ends once the component is gone.
    for (int number = 0; films; number = (number + 1) % int(films->films_.size())) {
        films->Show(number);
        co_yield FiberHelper::Wait(4);
    }
}
