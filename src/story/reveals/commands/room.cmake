game_module(LINKS boot/di engine/draw engine/node foundation/console foundation/fibers foundation/records foundation/text story/cameras
                  story/customization/choosing story/customization/core story/cutscenes story/props story/reveals
                  story/reveals/byhand story/reveals/people story/reveals/rooms
            TESTS story/cutscenes)
