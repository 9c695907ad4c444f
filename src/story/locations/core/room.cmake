game_module(LINKS boot/di boot/lifecycle cloud/content diagnostics/profiling engine/assets engine/draw/cameras
                  engine/node foundation/events foundation/fibers foundation/log foundation/time foundation/values
                  story/cameras story/cameras/moves story/locations story/rendering ui/views/stack
            TESTS engine/canvas engine/motion ui/languages ui/views/animations ui/views/canvas ui/views/widgets)
