game_module(LINKS engine/assets engine/canvas engine/files engine/models engine/motion engine/notices engine/panels engine/physics engine/sound
                  engine/video engine/web foundation/console foundation/random foundation/threads
            PACKAGES sdl2 wayland-client)
