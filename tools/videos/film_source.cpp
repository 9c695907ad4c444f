/*
 * Names the fields of a film's description for a MemberList, level by level: FilmSource hands over
 * its camera, movements and actors, while FilmActor and Camera name their own fields, some with a
 * note or a range.
 */
#include "film_source.h"

void FilmActor::Members(MemberList& m) {
    m("drawing", drawing);
    m("place", place);
    m("size", size);
    m("mirrored", mirrored);
    m("near", near, "From 0, which moves along with the camera, to 1");
    m("detail", detail, "Pixels per unit");
    m("movement", movement);
    m("starts", startOffset, "Seconds into the movement");
}

void FilmSource::Camera::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("width", width);
}

void FilmSource::Members(MemberList& m) {
    m("size", size);
    m("picturesPerSecond", picturesPerSecond, Between(1, 60));
    m("length", length, Between(0.1, 600));
    m("camera", camera);
    m("movements", movements);
    m("actors", actors);
}
