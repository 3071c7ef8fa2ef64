/*
 * Sends JSON requests through Angular's `HttpClient` and hands back the full response with its
 * body as unparsed text. Nothing goes out until the returned observable is subscribed to, and each
 * subscription sends the request again. The shared state's token only decides which headers `get`
 * sends. Failures reach the caller unchanged unless it pipes them through `handleError`.
 */
import { HttpClient, HttpHeaders, type HttpResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type Observable, throwError } from 'rxjs';
import { AppDataService } from './app-data.service';

const explanations: Record<number, string> = {
  401: 'Não autorizado para fazer essa ação',
  404: 'Rota não encontrada. Por favor, entre em contado com o webmaster',
};

/** JSON requests. The answer comes whole: callers look at its status and parse its text themselves. */
@Injectable({ providedIn: 'root' })
export class AuthHttpService {
  private readonly http = inject(HttpClient);
  private readonly appData = inject(AppDataService);

  get(url: string): Observable<HttpResponse<string>> {
    // An empty string still counts as a token here; only null or undefined leaves the headers out.
    const headers = this.appData.token == null ? undefined : json();
    return this.http.get(url, { headers, observe: 'response', responseType: 'text' });
  }

  post(url: string, body: unknown): Observable<HttpResponse<string>> {
    return this.http.post(url, body, { headers: json(), observe: 'response', responseType: 'text' });
  }

  put(url: string, body: unknown): Observable<HttpResponse<string>> {
    return this.http.put(url, body, { headers: json(), observe: 'response', responseType: 'text' });
  }

  /** Turns a failed answer into words: `catchError((error) => service.handleError(error))`. */
  handleError({ status }: { status: number }): Observable<never> {
    // 404 gives "[404] : Rota não encontrada…", while an unlisted status such as 500 gives "[500]
    // : Server Error".
    const message = `[${status}] : ${explanations[status] ?? 'Server Error'}`;
    console.error(message);
    // Subscribers receive a plain string, not an `Error`, so it has no `message` or `status` to
    // read.
    return throwError(() => message);
  }
}

const json = () => new HttpHeaders({ Accept: 'application/json', 'Content-Type': 'application/json' });
