// The login page. It ends by handing a code to the app around it, as a message in an address of its own scheme.

const main = document.querySelector("main");
const form = document.querySelector("form");

const { schools, children, guests } = JSON.parse(main.dataset.options);
let school; // whose language the page speaks

// Two fingers on a touch screen would enlarge the page until its fields lie outside the window.
for (const touch of ["touchstart", "touchmove"])
  document.addEventListener(touch, event => event.touches.length > 1 && event.preventDefault(), { passive: false });

const picture = name => name.includes(".") ? `/art/${name}` : `/art/${name}.svg`;

function show(screen) {
  main.dataset.screen = screen;
  main.hidden = false;
  complain("");
  if (screen == "form") awaitTyping(form.username);
}

function awaitTyping(field) {
  if (matchMedia("(pointer: fine)").matches) field.focus(); // elsewhere a keyboard would pop up
}

function complain(text) {
  for (const problem of document.querySelectorAll(".problem")) {
    problem.textContent = text;
    problem.hidden = !text;
  }
  const pose = text ? "comforts" : main.dataset.screen == "coming" ? "cheers" : "hello";
  for (const kelmo of document.querySelectorAll(".kelmo")) kelmo.hidden = kelmo.id != pose;
}

// One form at a time. `fail` hears why there is no result: the connection, or a server in trouble.
async function send(path, fields, take, fail) {
  if (main.inert) return;
  main.inert = true;
  let result, problem = school["no connection"];
  try {
    const reply = await fetch(`/${school.language}/login/${path}`, { method: "POST", body: new URLSearchParams(fields) });
    const answer = await reply.json();
    if (reply.status < 500) result = answer;
    else if (answer.error.type == "disk_full") problem = answer.error.message;
  } catch {}
  main.inert = false; // before anybody hears of it, or no field could take the focus
  result ? take(result) : fail(problem);
}

// ---- Language

function speak(chosen) {
  school = chosen;
  localStorage.language = school.language;
  document.documentElement.lang = school.language;
  for (const element of document.querySelectorAll("[data-text]")) element.textContent = school[element.dataset.text];
  document.querySelector("#country img").src = picture(school.picture);
  document.querySelector("#country").ariaLabel = school.where;
  document.querySelector("#return").ariaLabel = school.back;
  for (const eye of document.querySelectorAll(".show")) eye.ariaLabel = school["show password"];
  for (const tile of document.querySelectorAll(".countries button")) tile.ariaPressed = tile.value == school.language;
  listChildren();
  suggestChild();
}

function makeTile(image, title, line, whenTapped) {
  const tile = document.createElement("button");
  tile.className = "tile";
  tile.append(Object.assign(new Image(), { src: picture(image), alt: "" }), document.createElement("span"));
  tile.lastChild.append(Object.assign(document.createElement("b"), { textContent: title }));
  tile.lastChild.append(Object.assign(document.createElement("small"), { textContent: line }));
  tile.onclick = whenTapped;
  return tile;
}

document.querySelector(".countries").append(...schools.map(one => {
  const tile = makeTile(one.picture, one.country, one.hello, () => speak(one));
  tile.value = one.language;
  return tile;
}));

const back = document.querySelector("#return");
back.onclick = welcome;
onkeydown = event => {
  if (event.key == "Escape" && back.offsetParent) back.click();
};
document.querySelector("#country").onclick = () => show("where");
document.querySelector("#where .gold").onclick = welcome;

// ---- Who plays

function childrenHere() {
  return children.filter(child => child.language == school.language);
}

function listChildren() {
  main.classList.toggle("known", childrenHere().length > 0); // so that the form has a way back to their faces
  document.querySelector("#children .faces").replaceChildren(...childrenHere().map(child => {
    const tile = makeTile(child.avatar, child.name, child.grade, () => logIn("child", { id: child.id }));
    tile.dataset.colour = child.id % 4; // a child knows its tile again, wherever it stands
    return tile;
  }));
}

function welcome() {
  show(childrenHere().length ? "children" : "form");
}

document.querySelector("#children .white").onclick = () => show("form");
document.querySelector("#forgotten-link").onclick = () => show("forgotten");
document.querySelector("#guest").onclick = () => logIn("guest", {});

for (const eye of document.querySelectorAll(".show")) {
  const { password } = eye.form;
  const reveal = isShown => {
    password.type = isShown ? "text" : "password";
    eye.ariaPressed = isShown;
  };
  eye.onclick = () => {
    reveal(password.type == "password");
    password.focus();
  };
  eye.form.onreset = () => reveal(false);
}

form.oninput = () => complain("");
form.onsubmit = event => {
  event.preventDefault();
  const username = form.username.value.trim(), password = form.password.value;
  if (username && password) return logIn("password", { username, password });
  const goesOn = username && document.activeElement == form.username; // by the enter key
  if (!goesOn) complain(school["nothing typed"]);
  (username ? form.password : form.username).focus();
};

function logIn(how, fields) {
  send(how, fields, result => {
    if (!result.error) {
      form.reset(); // whoever comes back here may be another child
      return chooseEdition(result);
    }
    if (main.dataset.screen != "form") show("form"); // now this child, too, needs a password
    form.password.value = ""; // or the next try would be added to this one
    askAgain(result.error.message);
  }, askAgain);
}

function askAgain(problem) {
  complain(problem);
  awaitTyping(form.username.value ? form.password : form.username);
}

// ---- A parent opens an account

const signUp = document.querySelector("#signup form");

document.querySelector("#parents").onclick = () => show("signup");
document.querySelector("#have-account").onclick = () => show("form");
document.querySelector("#privacy").onclick = () => openOutside(`/login/${school["privacy page"]}`);
document.querySelector("#terms").onclick = () => openOutside(`/${school.language}/login/terms.html`);

// In the browser, which has a way back.
function openOutside(path) {
  location.href = "kelmo://external/redirect?" + new URLSearchParams({ url: location.origin + path });
}

// The guest who has played on this device becomes the parent's child.
function suggestChild() {
  const guest = guests[school.language];
  signUp.child_name.value = guest?.name ?? "";
  signUp.education_class.replaceChildren(...school.grades.map(grade => new Option(grade, grade)));
  signUp.education_class.value = guest?.grade ?? school.grades[2];
}

function complainAtFields(errors) {
  for (const input of signUp.querySelectorAll("input"))
    input.closest("label").querySelector("small").textContent = errors[input.name]?.[0] ?? "";
}

signUp.oninput = event => event.target.closest("label").querySelector("small")?.replaceChildren();
signUp.onsubmit = event => {
  event.preventDefault();
  send("sign-up", new FormData(signUp), result => {
    complainAtFields(result.form_errors ?? {});
    if (result.form_errors) return;
    signUp.reset();
    chooseEdition(result);
  }, problem => complainAtFields({ password: [problem] }));
};

// ---- What to play

const editionTiles = { kelmo: ["kelmo/cheers", "Kelmo"], kelmo_junior: ["mivo/cheers", "Kelmo Junior"] };

// Read aloud, since those who want Kelmo Junior cannot read yet.
function chooseEdition({ editions, question_audio_url, ...result }) {
  if (editions.length == 1) return handOver(result, editions[0]);
  document.querySelector("#editions .faces").replaceChildren(...editions.map(edition =>
    makeTile(...editionTiles[edition], "", () => handOver(result, edition))));
  show("editions");
  new Audio(question_audio_url).play().catch(() => {});  // on a device without sound
}

function handOver(result, edition) {
  show("coming");
  location.href = "kelmo://oauth2/code?" + new URLSearchParams({ ...result, product_name: edition });
  setTimeout(welcome, 15000); // still here: something went wrong, and nobody should be stuck
}

// ---- Begin: in the language that the app asks for, or the last one, or the device's; else the child chooses

const query = new URLSearchParams(location.search);
const asked = query.get("set_locale") ?? localStorage.language ?? navigator.language;
const known = schools.find(one => asked.startsWith(one.language));
speak(known ?? schools[0]);
form.username.value = query.get("username") ?? "";  // who has said in the app that they have an account
if (known && form.username.value) show("form");
else if (known) welcome();
else show("where");
