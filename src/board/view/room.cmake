# All views except board/view/testing, which uses them.
set(looks ${rooms})
list(FILTER looks INCLUDE REGEX "^board/view/")
list(REMOVE_ITEM looks board/view/testing)
game_module(LINKS ${looks} REGISTERS RegisterVisuals TESTS engine/host)
