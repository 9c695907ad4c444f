game_module(LINKS boot/di boot/lifecycle engine/assets engine/canvas engine/draw engine/images engine/models engine/motion
                  engine/node foundation/events foundation/fibers foundation/records foundation/time
                  foundation/values story/actions story/cameras story/cameras/rig story/characters/loading
                  story/characters/model story/customizables story/customizables/people story/customization/choosing
                  story/customization/core story/episodes/model story/locations story/media story/props ui/views/stack
            TESTS cloud/assets cloud/content persistence/settings persistence/store story/cutscenes story/rendering)
