#include "SpecialEpisodesViews.h"

#include "story/episodes/view/EpisodeInfoWidget.h"

void SpecialEpisodesDownloadingView::Members(MemberList& m) {
    m("infoWidget", infoWidget_);
    m("okLabel", okLabel_);
    m("playLabel", playLabel_);
    m("onContentReady", onContentReady_);
}

void SpecialEpisodesDownloadingView::ShowContentReady(bool isReady) {
    okLabel_->SetActive(!isReady);
    playLabel_->SetActive(isReady);
    if (isReady) onContentReady_.Run(Owner());
}
