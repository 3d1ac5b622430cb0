#pragma once
// All that a screen is written with. A screen is a widget that describes itself once:
//
//   class Letterbox : public UI::Layer {
//   public:
//       Letterbox(Post& office) : post(office) {
//           auto& page = add<Panel>().centred().add<Column>(12);
//           page.add<Label>("@{post.title}", bold(26));
//           auto& scroll = page.add<Scroll>().at_least(420, 300);
//           list = &scroll.add<Column>(6);
//           fill();
//       }
//       void fill() {                                 // the focus and the place in the list stay
//           list->refill([this] {
//               for (const Letter& letter: post.letters) {
//                   auto& row = list->add<Button>("", [this, id = letter.id] { post.read(id), fill(); }).add<Row>();
//                   row.add<Image>(icon("mail"), vec2(24));
//                   row.add<Label>(letter.title).lines(1).growing();
//               }
//           });
//       }
//   };
//   auto& box = ui.page.add<Letterbox>(post);
//   ui.set_branch(&box);                               // arrows, Tab and gamepads stay inside
//
// Widgets stand in the room that their parent gives them: a corner of the window is
//   hud.add<Panel>(glass).standing(Stand::end, Stand::start).moved(-24, 24)
#include "engine/ui/button.h"
#include "engine/ui/controls.h"
#include "engine/ui/effects.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
