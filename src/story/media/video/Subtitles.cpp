#include "Subtitles.h"

#include "VideoLog.h"
#include "engine/node/templates.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

void Subtitle::Members(MemberList& m) {
    m("text", text, Mark::SourceText | Mark::OwnByPlace);
    m("startPoint", startPoint);
    m("endPoint", endPoint);
}

void Subtitles::Members(MemberList& m) {
    m("subtitles", subtitles);
    float end = 0;
    for (const Subtitle& one : subtitles) {
        if (one.startPoint < end || one.endPoint <= one.startPoint)
            m.ReportError(Format(
                "\"{0}\" must begin after the last subtitle has ended, and end later", one.text));
        end = one.endPoint;
    }
}

std::string Subtitles::Name() const {
    const std::string& path = Templates::Current().PathOfData(this);
    return path.substr(path.rfind('/') + 1);
}

const Subtitles* FindSubtitles(const std::string& path) {
    if (path.starts_with(Subtitles::folder)) return Templates::Current().FindData<Subtitles>(path);
    Log::Warning(videoLog, "There are no subtitles \"{0}\"", path);
    return nullptr;
}

void SubtitlePlayer::Show(std::string text) {
    if (display_) display_->SetText(std::move(text));
}

void SubtitlePlayer::Update(double currentTime) {
    const int count = int(subtitles_.size());
    if (index_ >= count) {
        completedSubtitles_ = true;
        return Show("");
    }
    if (currentTime >= double(subtitles_[std::size_t(index_)].endPoint)) {
        Show("");
        if (++index_ >= count) return;
    }
    const Subtitle& next = subtitles_[std::size_t(index_)];
    if (currentTime < double(next.startPoint) || lastIndex_ >= index_) return;
    // The context must match that in SourceTexts.cpp, otherwise subtitles stay in English.
    std::string text = L::Get(next.text, Format("{0}_{1:D2}", subtitlesName_, index_));
    constexpr std::string_view lineBreak = "[L]";
    for (std::size_t at; (at = text.find(lineBreak)) != text.npos;)
        text.replace(at, lineBreak.size(), "\n");
    Show(std::move(text));
    lastIndex_ = index_;
}
