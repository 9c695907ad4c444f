game_module(LINKS engine/assets engine/canvas engine/files engine/models engine/motion engine/notices engine/panels engine/physics engine/sound
                  engine/video engine/web foundation/console foundation/random foundation/threads
            PACKAGES sdl2 wayland-client x11)
# These include headers of X11, which have macros such as "None".
set_source_files_properties(${CMAKE_CURRENT_LIST_DIR}/desktop_end.cpp ${CMAKE_CURRENT_LIST_DIR}/desktop_scale.cpp
                            PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
